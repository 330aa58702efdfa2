/*
 * Serves the calls by which a member claims compensation for a hospital stay, follows the claim
 * and fetches a PDF report of it. The handlers share one ledger and one map of reports, both held
 * in memory and built when medical is called. The helpers throw their refusals, so a handler that
 * gets past them works with accepted values. A new claim passes the membership, period, picture
 * and payee checks before it enters the ledger, and from then on delayed steps change that same
 * object until it is approved.
 */
import { randomUUID } from 'node:crypto'
import { ClaimPicture, CompensationState } from '../../../src/services/medical/codes'
import type { HospitalClaim } from '../../../src/services/medical/records'
import { bodyOf, caller, ok, pageOf, refusal, refuse, service, type Call } from '../../service'
import { timeText } from '../../time'
import type { Town } from '../../town'
import { chronicClaims } from './chronic'
import { checkPayee, claimant, ownFiles, periodOf, periods, ratio, type Put } from './ledger'
import { reportOf } from './report'
import { sampleLedger, stayOf } from './samples'

const prefix = '/passLaborweb/api/medical'
const { submitted, passedByBase, passedByCounty, passedByCity, calculated, approved } = CompensationState
/** The states that follow the claim. */
const levels = [passedByBase, passedByCounty, passedByCity, calculated, approved]

/**
 * Takes the owner and the period out of a claim, so that neither the Person object nor the
 * internal period goes into an answer.
 */
const recordOf = ({ person: _, period: __, ...record }: Put) => record

/** Medical mutual aid. */
export function medical(town: Town) {
  const api = service()
  const ledger = sampleLedger(town)
  // Holds the claim itself under each file name, not a finished PDF, so a report shows the claim's
  // state at the moment of download.
  const reports = new Map<string, Put>()

  function ownPuts(call: Call) {
    const person = caller(call, 'idCard', { SFZH: 'idCard' })
    return ledger.puts.filter(put => put.person === person)
  }

  // Searches only the caller's own claims, so an unknown id and another member's id get the same
  // 403.
  function ownPut(call: Call) {
    const put = ownPuts(call).find(({ id }) => id === call.get('fields').id)
    if (!put) throw refusal(call, '没有找到这条补偿记录', 403)
    return put
  }

  function unclaimedStay(call: Call) {
    const period = periodOf(call)
    // The sample claims have no period, so they don't block a new claim; those made by
    // addCompensate do.
    if (ownPuts(call).some(put => put.period === period.name))
      throw refusal(call, '本期的住院费用已经申请过补偿，请在补偿记录中查看进度')
    // The claim comes back with whatever was prefilled, and so names its period.
    return { ...stayOf(caller(call), period), bcqc: period.name }
  }

  // Applies the first level after a delay, then calls itself with the rest, so the levels come one
  // after another in array order. Only the last level fills in the file number, the count and the
  // money. The state is set before the counting, so the claim counts itself: a member with two
  // approved claims gets number 3. With 5210 paid and a ratio of 80, the money is 4168.
  function reviewLater(put: Put, [level, ...later]: CompensationState[]) {
    town.later(15, () => {
      put.state = level
      if (later.length) return reviewLater(put, later)
      put.fileNo = `HZ-${put.id.slice(-9, -3)}`
      put.compensateNum = ledger.puts.filter(({ person, state }) => person === put.person && state === approved).length
      put.compensateMoney = (Number(put.realTherapy) * ratio) / 100
    })
  }

  api.post('/tCompensatePut/queryBcqcByNeweTime', call => ok(call, periods.map(({ name }) => name).join(',')))

  api.post('/tCompensatePutApp/queryPageByApply', call => {
    const { page, size } = call.get('fields')
    const puts = ownPuts(call)
    // The total counts the claims before paging, so the caller can tell whether more pages follow.
    const data = { content: pageOf(puts, page, size).map(recordOf), totalElements: puts.length }
    return ok(call, data, 0, puts.length ? '操作成功' : '您本期还没有申请过补偿')
  })
  api.post('/tCompensatePut/queryById/', call => ok(call, { tCompensatePut: recordOf(ownPut(call)) }))
  api.post('/tYbCompensatePut/getCompentPutRecords', call =>
    ok(call, (call.get('fields').id ? [ownPut(call)] : ownPuts(call)).map(recordOf)),
  )

  api.post('/tFilesRecord/bacthFileUpload', call => {
    const person = caller(call)
    const { file } = call.get('files')
    // Turns the free text of the field into a known ClaimPicture, or undefined. The chain below
    // stops at the first failed condition, so an unknown type or a file that is no image is not
    // kept.
    const relationType = Object.values(ClaimPicture).find(type => type === call.get('fields').relationType)
    const fileAddr = relationType && file?.type.startsWith('image/') && town.keepUpload(file)
    if (!fileAddr) return refuse(call, '只能上传图片')
    const id = town.newId()
    ledger.files.push({ id, fileAddr, person, relationType })
    return ok(call, [{ fileId: id }])
  })

  api.post('/tYbCompensatePut/IsMemberOrInsuredUser', call => {
    const { person, applicant } = claimant(call)
    const payee = { lxdh: person.phone, yhkh: '', ckr: '', ckrgx: '' }
    return ok(call, { ...applicant, ...payee, ...unclaimedStay(call) } satisfies HospitalClaim)
  })
  api.post('/tYbCompensatePut/addCompensate', call => {
    const { person } = claimant(call)
    // The diagnosis, dates and amounts of the claim are taken from this stay, not from what the
    // caller sent; only the card, its holder and the file ids come from the request.
    const stay = unclaimedStay(call)
    const { yhkh, ckr } = checkPayee(call, ownFiles(call, ledger, bodyOf<HospitalClaim>(call).fileIds))
    const put: Put = {
      id: town.newId(),
      person,
      period: stay.bcqc,
      state: submitted,
      fileNo: null,
      compensateNum: null,
      compensateMoney: null,
      addUserTime: timeText(),
      diseaseSelection: stay.bzxz,
      cardNo: yhkh,
      cardholder: ckr,
      institution: stay.rzyy,
      therapyStartTime: stay.zysj.slice(0, 10),
      therapyEndTime: stay.cysj.slice(0, 10),
      therapyMoney: stay.ylfze,
      realTherapy: stay.zfbfje,
      compensateRatio: ratio,
    }
    // New claims go in front, which keeps the list newest first like the sample claims.
    ledger.puts.unshift(put)
    reviewLater(put, levels)
    return ok(call)
  })

  api.post('/CompensatePutReport/btnPutReportAppPDF', call => {
    const fileName = `${randomUUID()}.pdf`
    // ownPut throws before anything is stored if the claim isn't the caller's.
    reports.set(fileName, ownPut(call))
    return ok(call, `${prefix}/reports/${fileName}`)
  })
  api.get('/reports/:name', call => {
    const put = reports.get(call.req.param('name'))
    return put ? call.body(reportOf(put), 200, { 'content-type': 'application/pdf' }) : call.notFound()
  })
  api.post('/CompensatePutReport/btnDelReportAppPDF', call => {
    const { fileName } = call.get('fields')
    // An unknown file name yields undefined, which differs from the caller, so it is refused just
    // like somebody else's report.
    if (reports.get(fileName)?.person !== caller(call)) return refuse(call, '没有找到这份报告', 403)
    reports.delete(fileName)
    return ok(call)
  })

  api.route('/', chronicClaims(town, ledger))
  // Both prefixes lead to the same handlers and the same ledger. Report addresses are built with
  // the first one, whichever was called.
  return service().route(prefix, api).route('/api/medical', api)
}
