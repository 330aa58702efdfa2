/*
 * Keeps two tables of applications, each a Map from a person to that person's records. A
 * submission passes its field, union and duplicate checks, then takes the proof of the phone
 * number, and only then is filed as waiting. A delayed task approves the record after reviewTime.
 * The list calls read the caller's own entry, so they show the change of status by themselves.
 */
import { SmsKind } from '../../../src/services/sms/codes'
import { ReviewStatus } from '../../../src/services/union/codes'
import type { LegalPersonRecord, Review, UnitSetupRecord } from '../../../src/services/union'
import { caller, ok, refusal, refuse, service, type Call } from '../../service'
import { timeText } from '../../time'
import type { Person, Town } from '../../town'
import { unions } from '../../unions'
import { callingMember, filledFields, reviewTime } from './office'

const { approved, waiting } = ReviewStatus
/**
 * The submission lies one day before the decision: approvedAt(-3) uses the day offsets -4 and -3.
 */
const approvedAt = (days: number): Review => ({
  status: approved,
  submitTime: timeText(days - 1),
  dealTime: timeText(days),
})

/** Applications that an SMS code confirms: for a union's legal-person status, and for founding a unit's union. */
export function applications(town: Town) {
  const api = service()
  // This person must be among the town's people when the service is built, because coldStore reads
  // sample.phone at once.
  const sample = town.byPhone('13800002046')!
  const legalPersons = new Map<Person, LegalPersonRecord[]>([
    [sample, [{ laborunName: '城东物流工会委员会', memName: '林小满', ...approvedAt(-3) }]],
  ])
  const coldStore = {
    unitName: '东站冷链仓储',
    socialCreditCode: '91940301MA2K7X4P6R',
    businessLicensePic: '',
    administratName: '云屏省Quenlo市城东区建设路街道',
    principal: '林小满',
    principalPhone: sample.phone,
    parentLaborunName: '城东物流工会委员会',
  }
  const setups = new Map<Person, UnitSetupRecord[]>([[sample, [{ ...coldStore, ...approvedAt(-2) }]]])

  /** The code is checked by a call of its own, so the application must follow that check, and only one may. */
  function demandProof(call: Call, phone: string, smsType: SmsKind) {
    // Taking the proof uses it up, so handlers call this after all their other checks; a mistyped
    // field then doesn't cost the applicant a new code. It throws, which ends the handler without
    // a result to test.
    if (!town.codes.takeProof(phone, smsType)) throw refusal(call, '请先验证负责人的手机号码')
  }

  function demandUnion(call: Call, name: string) {
    if (!unions.some(union => union.name === name)) throw refusal(call, '没有找到所选的工会，请重新选择')
  }

  function file<Sheet>(table: Map<Person, (Sheet & Review)[]>, person: Person, sheet: Sheet) {
    // The table and the delayed task share this one object. If the table held a copy, the later
    // Object.assign would not show in the lists.
    const record = { ...sheet, status: waiting, submitTime: timeText() }
    // Builds a new array with the record at the end, so a person's applications stay in the order
    // of filing and a first one needs no prepared entry.
    table.set(person, [...(table.get(person) ?? []), record])
    town.later(reviewTime, () => Object.assign(record, { status: approved, dealTime: timeText() }))
  }

  api.post('/laborunLegal/addApp', call => {
    const { person } = callingMember(call)
    const { laborunName, applyName, applyPhone } = filledFields(call, {
      laborunName: ['所属工会', 100],
      applyName: ['申请人姓名', 50],
      applyPhone: ['负责人电话', 11],
    })
    demandUnion(call, laborunName)
    demandProof(call, applyPhone, SmsKind.legalPerson)
    file(legalPersons, person, { laborunName, memName: applyName })
    return ok(call)
  })
  api.post('/laborunLegal/getLegalApplyList', call => ok(call, { data: legalPersons.get(caller(call)) ?? [] }))

  api.post('/union/appEstablish', call => {
    const person = caller(call)
    const sheet = filledFields(call, {
      parentLaborunName: ['上级工会', 100],
      unitName: ['单位名称', 100],
      socialCreditCode: ['统一社会信用代码', 18],
      principal: ['负责人', 50],
      principalPhone: ['负责人电话', 11],
      administratName: ['行政区划', 100],
    })
    demandUnion(call, sheet.parentLaborunName)
    // Looks through the applications of all people, whatever their status, so one credit code can
    // be filed once. The sample's code counts as well.
    if ([...setups.values()].flat().some(({ socialCreditCode }) => socialCreditCode === sheet.socialCreditCode))
      return refuse(call, '该单位已提交过建会申请')
    demandProof(call, sheet.principalPhone, SmsKind.unitSetup)
    // The licence picture is not among the required fields, so a missing one is stored as an empty
    // string.
    file(setups, person, { ...sheet, businessLicensePic: call.get('fields').businessLicensePic ?? '' })
    return ok(call)
  })
  // Somebody without applications gets the text '0' here, not an empty list as in
  // getLegalApplyList.
  api.post('/union/getLaborunApplyList', call => ok(call, setups.get(caller(call)) ?? '0'))

  return api
}
