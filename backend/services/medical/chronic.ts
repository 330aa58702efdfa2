/*
 * Handles claims for the bills of a chronic illness, from the form's first loading to the outcome
 * of each bill. A person has one claim for each period, kept in the shared ledger; claimOf finds
 * it or starts it. Sending the form checks everything first, then updates the claim and adds the
 * new bills. Each bill is reviewed on its own by timers that change the stored object, so later
 * queries show its progress without further work.
 */
import { BillState, ClaimPicture } from '../../../src/services/medical/codes'
import type { ChronicClaim, ChronicRecord, ClaimedBill } from '../../../src/services/medical/records'
import { bodyOf, caller, ok, refusal, refuse, service, type Call } from '../../service'
import { isMobile, type Town } from '../../town'
import { unions } from '../../unions'
import { checkPayee, claimant, ownFiles, periodOf, type Bill, type Chronic, type Ledger } from './ledger'
import { diseases, institutions } from './samples'

const { refused, withUnit, withCity, passed } = BillState

/**
 * Amounts are turned into numbers first, since adding text would string the digits together.
 */
const totalOf = (bills: Bill[]) => bills.reduce((sum, { billMoney }) => sum + Number(billMoney), 0)

/** Claims for the bills of a chronic illness. */
export function chronicClaims(town: Town, ledger: Ledger) {
  const api = service()

  // Merely opening the form creates the claim, so that the phone gets an id, which the add route
  // then demands back. Later calls for the same person and period find the same object, and
  // changes to it are lasting.
  function claimOf(call: Call): Chronic {
    const { person } = claimant(call)
    const period = periodOf(call).name
    const known = ledger.chronics.find(claim => claim.person === person && claim.period === period)
    if (known) return known
    const claim = { id: town.newId(), person, period, phone: person.phone, yhkh: '', attachments: [], bills: [] }
    ledger.chronics.push(claim)
    return claim
  }

  function billOf(call: Call, claimed: Partial<ClaimedBill> | null): Bill {
    // The entry comes from the phone and may be null or lack fields, so the defaults let the
    // checks below refuse it instead of failing on it.
    const { disease, hospital, billTime = '', billType = '', billMoney, fileId } = claimed ?? {}
    const { start, end } = periodOf(call)
    const files = ownFiles(call, ledger, fileId)
    const amount = Number(billMoney)
    // A bill needs its disease, hospital, one of the two types and at least one file. The amount
    // must be a whole number above zero, so 12.5 is refused.
    const isWhole = disease && hospital && ['住院', '门诊'].includes(billType) && files.length
    if (!isWhole || !Number.isSafeInteger(amount) || amount <= 0) throw refusal(call, '就医明细填写不完整')
    // Dates are compared as text. Both ends of the period count as inside, and a missing date is
    // empty text, which sorts before the start and is refused.
    if (billTime < start || billTime > end) throw refusal(call, '票据时间不在本互助期内')
    return {
      disease,
      hospital,
      billTime,
      billType,
      billMoney: amount,
      state: withUnit,
      fileIds: files.map(({ id }) => id),
      filelist: files.map(({ fileAddr }) => ({ fileAddr })),
    }
  }

  // Moves a bill from withUnit to withCity after 20 seconds and to its outcome after 20 more. The
  // second timer starts inside the first, so the states can't come out of order. The disease is
  // checked only at the end: one outside the list is accepted with the form and refused here, with
  // a reason.
  function reviewLater(bill: Bill) {
    town.later(20, () => {
      bill.state = withCity
      town.later(20, () => {
        const isCovered = diseases.includes(bill.disease)
        bill.state = isCovered ? passed : refused
        if (!isCovered) bill.reason = '该病种不在慢性病互助范围内'
      })
    })
  }

  api.post('/tChronic/queryByIdCard', call => {
    const { member, applicant } = claimant(call)
    const { id, phone, yhkh, attachments, bills } = claimOf(call)
    const { start, end } = periodOf(call)
    const stored = (type: ClaimPicture) =>
      attachments.filter(({ relationType }) => relationType === type).map(({ id, fileAddr }) => ({ id, fileAddr }))
    const laborunCode = unions.find(({ name }) => name === member.laborunName)?.code ?? ''
    // The submitted totals cover every bill, billTotal just the passed ones: a passed bill of 300
    // and one of 200 under review give 500, 2 and 300. The hospital is that of the bill added
    // last.
    return ok(call, {
      tChronic: { ...applicant, id, phone, yhkh, laborunCode },
      bcStartTime: `${start} 00:00:00`,
      bcEndTime: `${end} 23:59:59`,
      GZD: stored(ClaimPicture.illnessNotice),
      TXY: stored(ClaimPicture.drugApproval),
      idCardList: stored(ClaimPicture.idCard),
      bankCardImg: stored(ClaimPicture.bankCard),
      countReport: {
        billTotalSubmit: totalOf(bills),
        billCountSubmit: bills.length,
        billTotal: totalOf(bills.filter(({ state }) => state === passed)),
      },
      hospital: bills.at(-1)?.hospital ?? '',
    } satisfies ChronicRecord)
  })

  api.post('/tChronic/add', call => {
    const claim = claimOf(call)
    const { id, phone = '' } = call.get('fields')
    const { fileIds, tCompensateBill } = bodyOf<ChronicClaim>(call)
    if (id !== claim.id) return refuse(call, '没有找到这份申请', 403)
    if (!isMobile(phone)) return refuse(call, '联系电话有误')
    if (!Array.isArray(tCompensateBill) || !tCompensateBill.length) return refuse(call, '请填写就医明细')
    const attachments = ownFiles(call, ledger, fileIds)
    const { yhkh } = checkPayee(call, attachments)
    // All bills are checked before anything is stored. One bad bill stops the whole form, and the
    // claim stays as it was.
    const bills = tCompensateBill.map(bill => billOf(call, bill))

    // Phone, account and attachments are replaced by what was sent last, whereas bills are only
    // added to.
    Object.assign(claim, { phone, yhkh, attachments })
    // A phone that missed the answer sends the same bills again: their pictures tell.
    const known = new Set(claim.bills.flatMap(bill => bill.fileIds))
    // One picture already known is enough to skip a bill. The set holds the pictures of earlier
    // requests only, so two bills within one form may share a picture and both are kept.
    for (const bill of bills.filter(({ fileIds }) => !fileIds.some(id => known.has(id)))) {
      claim.bills.push(bill)
      reviewLater(bill)
    }
    return ok(call)
  })

  api.post('/tCompensateBill/queryBillRecords', call => {
    const person = caller(call)
    const claim = ledger.chronics.find(({ id }) => id === call.get('fields').compensatePutId)
    // An unknown id and somebody else's claim get the same answer. The newest bill comes first in
    // a reversed copy; the stored order must stay, because the form takes its hospital from the
    // last bill.
    return claim?.person === person ? ok(call, claim.bills.toReversed()) : refuse(call, '没有找到这份申请', 403)
  })

  api.post('/cSelection/getSelectionForMX', call =>
    ok(
      call,
      diseases.map(name => ({ name })),
    ),
  )
  api.post('/cMedicalInstitution/getInstitutionForSel', call =>
    ok(
      call,
      institutions.map(jgmc => ({ jgmc })),
    ),
  )

  return api
}
