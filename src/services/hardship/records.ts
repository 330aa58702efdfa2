/*
 * Types what the register of hardship and study aid sends, and what a surveyor sends back; nothing
 * here is checked at run time. The `registerId` of a progress or a survey assignment is the key
 * with which the signatures, documents and survey are then asked for. The documents share the
 * worker's fields, and the findings of a home visit appear both in the archives and in the visit
 * sheet. A field typed `Value` may be a number, a text or null, so convert it before any
 * arithmetic.
 */
import type { Numeric } from '@/common/records'
import type { Level, LevelState } from './codes'

/** The register sends codes and amounts now as numbers, now as texts. */
export type Value = Numeric | null

/**
 * `queryProgress` turns the codes in here into numbers before it hands them on, so "20" becomes 20
 * and equals `LevelState.underWay`. A new code field must also join the `codes` list there, or it
 * may stay a text.
 */
export interface RegisterProgress {
  registerId: string
  stateBase: LevelState
  stateCounty: LevelState
  stateCity: LevelState
  archivesLevel: Level
  /** Some of them are named in `RegisterStep`. */
  registerStep: number
  reasonOfFail?: string | null
  /**
   * When this or one of the next two is missing or null it stays so: the conversion skips it,
   * where `Number(null)` would make it 0.
   */
  isCancel?: number
  cancelLevel?: number
  isStudentType?: number
}

export interface Grant {
  stipend: Value
  studentName: string
  phone: string
  sudentIdea?: string | null
}

type SignedFlag = 'isHelp' | 'isPro' | 'isCal' | 'isArc' | 'isIn'
type SignaturePath = 'helpFilePath' | 'proFilePath' | 'calFilePath' | 'arcFilePath' | 'inFilePath'
export type SignatureState = Partial<Record<SignedFlag | SignaturePath, Value>>
/**
 * Each kind is built into the upload's path and field name: 'promise' goes to
 * `/povertyregister/promiseFile` as `promiseFile`.
 */
export type DocumentKind = 'help' | 'promise' | 'calculate' | 'archives' | 'inquire'

/** What all documents say of the worker. */
interface Worker {
  employeeName: string
  company: string
  /** The address of the stored signature. */
  employeeSign?: string | null
}

export interface PromiseRecord extends Worker {
  employeeGender: Value
  age: Value
  familyCount: Value
  idCard: string
  perCapitaIncome: Value
  povertyReason: string
  applyTime?: string | null
}

/**
 * The pattern takes any number after `month`, so `month13` compiles as well as `month1`.
 */
export type MonthlyRow = { familyName?: string; total: Value } & { [month: `month${number}`]: Value }

/** `sr…` are incomes, `zc…` expenses. */
export interface AccountingRecord extends Worker {
  familyCount: Value
  srBr?: MonthlyRow
  srFamilies?: MonthlyRow[]
  srDb?: MonthlyRow
  srQt?: MonthlyRow
  zcSbf?: MonthlyRow[]
  zcYl?: MonthlyRow[]
  zcXf?: MonthlyRow[]
  zcYw?: MonthlyRow[]
  incomeFamily: Value
  incomeDisposable: Value
  incomePerMonth: Value
  amountInvest: Value
  amountDeposit: Value
  expensesFamily: Value
  diffYear: Value
  diffPeople: Value
  comparisonDb: Value
  povertyType: Value
  helpType: Value
  filledByName: string
  leaderName: string
  checkTime?: string | null
}

type Values<Field extends string> = Partial<Record<Field, Value>>

export type FamilyMember = Values<
  | 'familyId'
  | 'familyName'
  | 'relation'
  | 'familyGender'
  | 'politics'
  | 'idCard'
  | 'birthDate'
  | 'health'
  | 'monthIncome'
  | 'identityJob'
  | 'medicalInsurance'
  | 'company'
  | 'grade'
  | 'familyPhone'
>

/** What a home visit finds. */
type VisitFacts = Values<
  | 'workState'
  | 'houseType'
  | 'houseArea'
  | 'homeAddress'
  | 'monthIncome'
  | 'otherIncome'
  | 'familyIncomeYear'
  | 'familyIncomeMonth'
  | 'familyCount'
>

/**
 * The visit's findings sit one level down, in `archivesInquireDto`, which may be missing;
 * `InquireRecord` has them at its top level.
 */
export type ArchivesRecord = Worker & { archivesInquireDto?: VisitFacts; families?: FamilyMember[] } & Values<
    | 'empolyeeNo'
    | 'povertyTypeStr'
    | 'nation'
    | 'employeeGender'
    | 'politics'
    | 'idCard'
    | 'birthday'
    | 'health'
    | 'disease'
    | 'modelWorker'
    | 'employeePhone'
    | 'otherPhone'
    | 'postCode'
    | 'workTime'
    | 'industry'
    | 'marriage'
    | 'residenceType'
    | 'companyType'
    | 'companyStatus'
    | 'singleParent'
    | 'administration'
    | 'medicalInsurance'
    | 'saveOneself'
    | 'isZeroJob'
    | 'povertyReasonMain'
    | 'povertyReasonLess'
    | 'subbranch'
    | 'bankCard'
    | 'fileName'
    | 'fileRemarks'
    | 'isCancel'
    | 'isCancelTime'
    | 'fiveGroupOther'
    | 'fourMeasure'
    | 'sevenPlan'
    | 'remarks'
    | 'createrName'
    | 'enterName'
    | 'helpCompany'
    | 'helpPerson'
  >

/** Study aid: what keeps a household from passing. Each is 1 when it was found. */
export type Finding = 'stateHouse' | 'stateShop' | 'stateSchool' | 'stateHire'

/** The visit sheet and the surveyor's form read the same record. */
export interface InquireRecord
  extends
    Worker,
    VisitFacts,
    Values<
      Finding | 'employeeGender' | 'age' | 'idCard' | 'employeePhone' | 'isZeroJob' | 'expensesFamily' | 'dbIncome'
    > {
  families?: FamilyMember[]
  povertyReason: string
  inquireTime?: string | null
  inquireResult?: string | null
  /** 0 passes, 1 does not. */
  isPass?: Value
  /** The address of the surveyor's signature. */
  filePath?: string | null
}

export interface DictionaryEntry {
  name: string
  value: Numeric
}
/**
 * The keys are also the names asked for in `sn`, whose order decides which answer fills which
 * list. `fetchVisitDictionaries` puts an empty list where one is missing.
 */
export type VisitDictionaries = Record<'relation' | 'houseType' | 'houseArea', DictionaryEntry[]>

export interface SurveyAssignment {
  registerId: string
  staffName: string
  staffPhone: string
  staffAddress: string
  /** 1 done and signed, 0 open. */
  state: Value
}

/**
 * Travels as form fields beside the uploaded file, hence texts throughout: a dictionary value of 3
 * must be given as '3'.
 */
export type SurveyAnswers = Record<'registerId' | 'inquireResult' | 'isPass' | 'houseType' | 'houseArea', string> &
  Partial<Record<Finding, string>>
