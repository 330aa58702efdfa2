/*
 * Answers the calls of an aid application from one list of entries that is built once per town and
 * changed in place. A surveyor's signed form moves an entry from 'survey' to 'signing' or
 * 'refused'. The applicant then uploads one signature per document, and the final submit hands the
 * entry to `review`, whose timers move the stage on. The progress calls just read the stage, so
 * they show whatever the timers have reached by then.
 */
import { AidKind } from '../../../src/services/hardship/codes'
import type { Grant, SignatureState, SurveyAssignment } from '../../../src/services/hardship/records'
import { caller, ok, refusal, refuse, service, type Call } from '../../service'
import { dayText } from '../../time'
import type { Town } from '../../town'
import { dictionaries, documentsOf, nameIn } from './documents'
import { documentKinds, findings, progressOf, review, type Entry } from './register'
import { sampleEntries } from './samples'

/** The register of hardship aid and study aid. */
export function hardship(town: Town) {
  const api = service()
  // The handlers and the timers of `review` hold the same entry objects, so a stage that a timer
  // sets shows in the next answer.
  const entries = sampleEntries(town)

  // Looks up by person and programme, not by register id. It returns the first match, so a person
  // may have at most one entry in each programme, as the sample rows do.
  function applicationOf(call: Call, actType: AidKind) {
    const person = caller(call, 'idCard')
    const entry = entries.find(entry => entry.person === person && entry.actType === actType)
    if (!entry) throw refusal(call, '您还没有申请记录')
    return entry
  }

  /** The entry that the call names, for those who have one of these roles in it. */
  function entryOf(call: Call, ...roles: ('person' | 'surveyor')[]) {
    const person = caller(call)
    const entry = entries.find(({ registerId }) => registerId === call.get('fields').registerId)
    // An unknown id and an entry in which the caller has none of the roles get the same answer, so
    // the reply does not tell which of the two it was.
    if (!entry || !roles.some(role => entry[role] === person)) throw refusal(call, '没有找到这份申请', 403)
    return entry
  }

  // Guards both the single uploads and the final submit: the caller must be the applicant and the
  // stage must be 'signing'.
  function entryToSign(call: Call) {
    const entry = entryOf(call, 'person')
    const { actType } = call.get('fields')
    // Form fields are text, hence the conversion before comparing. A call without `actType` skips
    // this check.
    if (actType && actType !== String(entry.actType)) throw refusal(call, '这份申请不属于本项目')
    if (entry.stage !== 'signing') throw refusal(call, '这份申请现在不用签字')
    return entry
  }

  function surveyor(call: Call) {
    const person = caller(call, 'idCard')
    if (!person.isSurveyor) throw refusal(call, '您还不是调查员！', 403)
    return person
  }

  // Stores the upload and returns its address. A missing file, or one whose type is not an image,
  // is refused before `keepUpload` is called.
  function keepSignature(call: Call, field: string) {
    const file = call.get('files')[field]
    const address = file?.type.startsWith('image/') && town.keepUpload(file)
    if (!address) throw refusal(call, '没有收到签名图片')
    return address
  }

  api.post('/povertyregister/queryAdvance', call => ok(call, progressOf(applicationOf(call, AidKind.hardship))))
  api.post('/povertyRegisterStudent/queryAdvance', call => ok(call, progressOf(applicationOf(call, AidKind.study))))
  api.post('/povertyRegisterStudent/queryone', call => {
    if (applicationOf(call, AidKind.study).stage !== 'approved') return refuse(call, '助学金还没有审批通过')
    const sudentIdea = '符合资助条件，同意发放。'
    return ok(call, { stipend: 5000, studentName: '沈文静', phone: '13800002390', sudentIdea } satisfies Grant)
  })

  // Reports each signature twice, as a 0 or 1 flag and as a path or null. With only `help` signed,
  // `isHelp` is 1 with its path and the other flags are 0 with null.
  api.post('/povertyregister/signList', call => {
    const { help, promise, calculate, archives, inquire } = entryOf(call, 'person').signatures
    return ok(call, {
      isHelp: Number(!!help),
      helpFilePath: help ?? null,
      isPro: Number(!!promise),
      proFilePath: promise ?? null,
      isCal: Number(!!calculate),
      calFilePath: calculate ?? null,
      isArc: Number(!!archives),
      arcFilePath: archives ?? null,
      isIn: Number(!!inquire),
      inFilePath: inquire ?? null,
    } satisfies SignatureState)
  })
  // The kind names both the route and the upload field: 'help' gives `/povertyregister/helpFile`
  // and the file field `helpFile`.
  for (const kind of documentKinds)
    api.post(`/povertyregister/${kind}File`, call => {
      // The left side is evaluated first, so an entry that may not be signed is refused before the
      // picture is stored. Signing again before the submit replaces the earlier address.
      entryToSign(call).signatures[kind] = keepSignature(call, `${kind}File`)
      return ok(call)
    })
  // `review` leaves the 'signing' stage at once, so a second submit is refused by `entryToSign`
  // and cannot start a second set of timers.
  api.post('/povertyregister/signSub', call => {
    const entry = entryToSign(call)
    if (!documentKinds.every(kind => entry.signatures[kind])) return refuse(call, '还有材料没有签字')
    review(town, entry)
    return ok(call)
  })

  const ownDocuments = (call: Call) => documentsOf(town, entryOf(call, 'person'))
  api.post('/povertyregisterpromise/queryone', call => ok(call, ownDocuments(call).promise))
  api.post('/povertyregistercal/queryoneforupdate', call => ok(call, ownDocuments(call).accounting))
  api.post('/povertyRegisterArchives/queryone', call => ok(call, ownDocuments(call).archives))
  // The one document that the surveyor of the entry may open too; the others are for the applicant
  // alone.
  api.post('/povertyregisterinquire/queryone', call =>
    ok(call, documentsOf(town, entryOf(call, 'person', 'surveyor')).inquire),
  )
  api.post('/povertyregisterinquire/query', call => {
    caller(call)
    // A Map finds only the dictionaries' own names. Indexing the plain object would also find
    // inherited ones such as 'constructor'.
    const lists = new Map(Object.entries(dictionaries))
    const names = (call.get('fields').sn ?? '').split(',')
    // Answers in the order asked, with one single-key object per name: 'a,b' gives `[{ a: … }, {
    // b: … }]`. An unknown name gets an empty list, not a refusal.
    return ok(
      call,
      names.map(name => ({ [name]: lists.get(name) ?? [] })),
    )
  })

  // `state` turns 1 once the survey is signed. Finished surveys stay in the surveyor's list, told
  // apart by this flag.
  const assignmentOf = ({ registerId, person, household, survey }: Entry): SurveyAssignment => ({
    registerId,
    staffName: person.realName,
    staffPhone: person.phone,
    staffAddress: household.address,
    state: Number(!!survey.signature),
  })
  api.post('/povertyRegisterInvestigate/selectByUser', call => {
    const person = surveyor(call)
    return ok(call, entries.filter(entry => entry.surveyor === person).map(assignmentOf))
  })
  api.post('/povertyregisterinquire/investigatortosubmit', call => {
    // Checks the surveyor's role first; `entryOf` below then checks that this very entry is
    // assigned to the caller.
    surveyor(call)
    const entry = entryOf(call, 'surveyor')
    const fields = call.get('fields')
    const { houseType, houseArea, inquireResult = '', isPass } = fields
    // The signature seals the survey, so a second form cannot overwrite the result or set the
    // stage back.
    if (entry.survey.signature) return refuse(call, '这份调查表已经签过字了')
    if (!nameIn('houseType', houseType) || !nameIn('houseArea', houseArea)) return refuse(call, '请选择住房情况')
    if (!inquireResult.trim()) return refuse(call, '请输入调查结果')
    // The form of hardship aid has no findings: what was noted before stands.
    const found = findings.filter(name => (name in fields ? fields[name] === '1' : entry.survey.found.includes(name)))
    // '0' stands for a pass. Other values, and a missing field, count as a failed survey.
    const passes = isPass === '0'
    // A finding noted earlier counts as well: with 'stateShop' on record, a form that lacks this
    // field cannot pass, while one that sends it with another value than '1' clears it.
    if (passes && found.length) return refuse(call, '这个家庭有四类排查情形，请在春雨助学的调查表中核实')
    // Stored last, so that a form refused by the checks above leaves no picture behind.
    const signature = keepSignature(call, 'file')
    // Replaces the whole survey instead of changing it, because the sample surveys are objects
    // shared between towns.
    entry.survey = { houseType, houseArea, result: inquireResult, found, passes, signature, time: dayText() }
    entry.stage = passes ? 'signing' : 'refused'
    return ok(call)
  })

  // Both prefixes lead to the same router and thus to the same entries.
  return service().route('/passLaborweb/api/poverty', api).route('/api/poverty', api)
}
