import { ClaimPicture } from '../../../src/services/medical/codes'
import type {
  Applicant,
  BillReview,
  Compensation,
  CompensationRow,
  StoredFile,
} from '../../../src/services/medical/records'
import { ageOf, sexOf } from '../../idNumbers'
import { caller, refusal, type Call } from '../../service'
import { dayText } from '../../time'
import type { Person } from '../../town'

export interface Put extends CompensationRow, Omit<Compensation, 'fileNo'> {
  person: Person
  /** Of a one-off claim: there is one for each period. */
  period?: string
}

interface ClaimFile extends StoredFile {
  person: Person
  relationType: ClaimPicture
}

export interface Bill extends BillReview {
  billType: string
  fileIds: string[]
}

/** A member's chronic-illness claim of one period: bills are added to it as they come. */
export interface Chronic {
  id: string
  person: Person
  period: string
  phone: string
  yhkh: string
  attachments: ClaimFile[]
  bills: Bill[]
}

export interface Ledger {
  puts: Put[]
  chronics: Chronic[]
  files: ClaimFile[]
}

export const ratio = 80

/** The past and the present period, each a year long. */
export const periods = [
  { name: '第七期', start: dayText(-665), end: dayText(-301) },
  { name: '第八期', start: dayText(-300), end: dayText(64) },
]

export function periodOf(call: Call) {
  const { bcqc } = call.get('fields')
  const period = bcqc ? periods.find(({ name }) => name === bcqc) : periods.at(-1)
  if (!period) throw refusal(call, '没有这个互助期')
  return period
}

/** The caller, who has to be a member, and what the claims say of them. */
export function claimant(call: Call) {
  const person = caller(call, { SFZH: 'idCard', zgsfzh: 'idCard' })
  const member = call.get('town').members.membershipOf(person)
  if (!member) throw refusal(call, '您还没有参加职工医疗互助')
  const applicant: Omit<Applicant, 'yhkh'> = {
    zgxm: member.memName,
    sex: sexOf(member.idCard),
    age: ageOf(member.idCard),
    zgsfzh: member.idCard,
    dwmc: member.unitName,
    ishy: member.card ? 1 : 2,
  }
  return { person, member, applicant }
}

/** The caller's own uploads under these ids. */
export function ownFiles(call: Call, { files }: Ledger, ids: unknown) {
  const person = caller(call)
  return (Array.isArray(ids) ? ids : []).map(id => {
    const file = files.find(file => file.id === id && file.person === person)
    if (!file) throw refusal(call, '有图片没有找到，请重新上传')
    return file
  })
}

/** No money is paid without a card, its holder, and the pictures that prove both. */
export function checkPayee(call: Call, attachments: ClaimFile[]) {
  const { yhkh = '', ckr = '' } = call.get('fields')
  const count = (type: ClaimPicture) => attachments.filter(({ relationType }) => relationType === type).length
  if (!/^(\d{16}|\d{19})$/.test(yhkh)) throw refusal(call, '银行卡号有误')
  if (!ckr.trim()) throw refusal(call, '请填写持卡人姓名')
  if (count(ClaimPicture.idCard) !== 2 || count(ClaimPicture.bankCard) !== 1)
    throw refusal(call, '请上传身份证正反面和银行卡照片')
  return { yhkh, ckr }
}
