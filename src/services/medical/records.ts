import type { Numeric, Sent } from '@/common/records'
import type { BillState, CompensationState } from './codes'

type Amount = Numeric | null

export interface CompensationRow {
  id: string
  fileNo: string | null
  compensateNum: Amount
  compensateMoney: Amount
  state: Sent<CompensationState>
  addUserTime: string
}

export interface Compensation {
  fileNo?: string | null
  addUserTime: string
  diseaseSelection: string
  /** The bank card. */
  cardNo: string
  cardholder: string
  institution: string
  therapyStartTime: string
  therapyEndTime: string
  therapyMoney: Amount
  /** What the member paid. */
  realTherapy: Amount
  compensateRatio: Amount
}

/** What both kinds of claim say of the applicant. */
export interface Applicant {
  zgxm: string
  sex: string
  age: Numeric
  /** The ID number. */
  zgsfzh: string
  /** The work unit. */
  dwmc: string
  /** 1 holds a member card, 2 does not. */
  ishy: Numeric | null
  /** The bank card. */
  yhkh: string | null
}

/** The one-off claim for a hospital stay. Whatever else the service prefills goes back as it came. */
export interface HospitalClaim extends Applicant {
  /** The phone number. */
  lxdh: string | null
  /** The holder of the bank card, and their relation to the applicant. */
  ckr: string | null
  ckrgx: string | null
  /** The stay: disease, hospital, admission, discharge and total cost. */
  bzxz: string
  rzyy: string
  zysj: string | null
  cysj: string | null
  ylfze: Amount
  /** The kind of claim. */
  bczl?: string
  fileIds?: string[]
}

export interface StoredFile {
  id: string
  fileAddr: string
}

export interface ChronicRecord {
  tChronic: Applicant & { id: string; phone: string | null; laborunCode: string }
  bcStartTime: string | null
  bcEndTime: string | null
  /** Notices of a large chronic illness, and approval forms for special drugs. */
  GZD: StoredFile[] | null
  TXY: StoredFile[] | null
  idCardList: StoredFile[] | null
  bankCardImg: StoredFile[] | null
  countReport: { billTotalSubmit: Amount; billCountSubmit: Amount; billTotal: Amount } | null
  /** Preset for the first bill. */
  hospital: string | null
}

interface BillFacts {
  disease: string
  hospital: string
  billTime: string
  billMoney: Numeric
}

export interface ClaimedBill extends BillFacts {
  billType: string
  fileId: string[]
  isdt: false
}

export interface ChronicClaim extends Applicant {
  id: string
  phone: string
  ckr: string
  ckrgx: string
  fileIds: string[]
  tCompensateBill: ClaimedBill[]
  bcqc: string | null
  unit_code: string
}

export interface BillReview extends BillFacts {
  state: Sent<BillState>
  filelist: { fileAddr: string }[] | null
  reason?: string | null
}
