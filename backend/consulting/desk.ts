import type { CaseStatus, QuestionStatus } from '../../src/services/consulting/codes'
import type { CaseType, Expert as ExpertRecord, QuestionReply, Scores } from '../../src/services/consulting/records'
import { caller, refusal, type Call } from '../service'
import type { Person, Town } from '../town'

export interface Office {
  id: string
  name: string
  address: string
  intro: string
}

/** A lawyer or a counsellor. */
export interface Expert {
  id: string
  name: string
  person: Person
  office: Office
  headImg: string | null
  gender: number
  phone: string
  workYear: number
  intro: string | null
  labels: CaseType[]
  /** Somebody has used the account for its work. Until then the back-end answers in the expert's place. */
  isAtWork?: boolean
}

/** What a member has brought: a consultation, a question or an application for aid. */
export interface Matter {
  id: string
  member: Person
  type: CaseType
  context: string
  isAnonymous: boolean
  pictures: string[]
  createTime: string
  /** Those whose work it is. A question without any is put to all. */
  experts: Expert[]
  evaluation?: Evaluation
  endTime?: string
}

export interface Evaluation {
  /** The verdict. */
  status: CaseStatus
  createTime: string
  marks: (Scores & { expert: Expert; context: string })[]
}

export interface Consultation extends Matter {
  status: CaseStatus
}

export interface Answer {
  id: string
  expert: Expert
  context: string
  createTime: string
  isAdopted?: boolean
}

export interface Question extends Matter {
  answers: Answer[]
}

/** How the legal service and the care service differ where they otherwise work alike. */
export interface Trade {
  base: string
  /** The word for an expert in paths and fields. */
  role: 'lawyer' | 'doctor'
  paths: Record<'caseTypes' | 'modify' | 'office' | 'expertCases', string>
  noExpert: string
  /** The status of a question that waits for its first answer. */
  unanswered: QuestionStatus
  caseTypes: CaseType[]
  recordOf: (expert: Expert, desk: Desk) => ExpertRecord
  replyOf: (answer: Answer, question: Question) => QuestionReply
}

/** The tables of one of the two services, and who may see what of them. The newest row stands first. */
export class Desk {
  readonly experts: Expert[] = []
  readonly consultations: Consultation[] = []
  readonly questions: Question[] = []
  /** Further matters that have pictures and evaluations: legal aid. */
  others: () => Matter[] = () => []
  readonly files = new Map<string, { owner: Person; address: string }>()
  readonly dictionaries: Record<string, { title: string; sequence: number }[]> = {
    workYear: [
      { title: '1年以下', sequence: 11 },
      ...Array.from({ length: 10 }, (_, index) => ({ title: `${index + 1}年`, sequence: index + 1 })),
      { title: '10年以上', sequence: 12 },
    ],
  }

  constructor(
    readonly town: Town,
    readonly trade: Trade,
  ) {}

  expertOf = (person: Person) => this.experts.find(expert => expert.person === person)
  expert = (id: string | undefined) => this.experts.find(expert => expert.id === id)
  recordOf = (expert: Expert) => this.trade.recordOf(expert, this)

  /** Those who take matters of a type; who is at work comes first. */
  expertsFor = (typeId: string | undefined) =>
    this.experts
      .filter(({ labels }) => labels.some(({ id }) => id === typeId))
      .sort((one, other) => Number(!!other.isAtWork) - Number(!!one.isAtWork))

  /** The calling expert. The `fields` hold the expert's id, if they are given. */
  callingExpert(call: Call, ...fields: string[]) {
    const mark = `${this.trade.role}Id` as const
    const expert = this.expertOf(caller(call, ...fields.map(field => ({ [field]: mark }))))
    if (!expert) throw refusal(call, this.trade.noExpert, 403)
    expert.isAtWork = true
    return expert
  }

  /** For calls that both sides make: `operator` is the caller's user id or expert's id. */
  callingEither(call: Call) {
    const isExpert = call.get('fields').operator === this.expertOf(caller(call))?.id
    return isExpert ? caller(call) : caller(call, 'operator')
  }

  mayRead(person: Person, matter: Matter) {
    const expert = this.expertOf(person)
    const isPutToAll = 'answers' in matter && !matter.experts.length
    return matter.member === person || (!!expert && (isPutToAll || matter.experts.includes(expert)))
  }

  /** A matter of the caller, as its member or its expert. A foreign one is as good as none. */
  find<Row extends Matter>(call: Call, rows: Row[], field = 'caseId') {
    const person = caller(call)
    const row = rows.find(({ id }) => id === call.get('fields')[field])
    if (!row || !this.mayRead(person, row)) throw refusal(call, '没有找到这条记录', 404)
    return row
  }

  /** The same, for what only the member may do. */
  findOwn<Row extends Matter>(call: Call, rows: Row[], field = 'caseId') {
    const row = this.find(call, rows, field)
    if (row.member !== caller(call)) throw refusal(call, '只有本人可以操作', 403)
    return row
  }

  /** Keeps an uploaded picture, and gives its id. */
  keepFile(call: Call, file: File | undefined) {
    const owner = caller(call)
    const address = file?.type.startsWith('image/') && this.town.keepUpload(file)
    if (!address) throw refusal(call, '只能上传图片')
    const fileId = this.town.newId()
    this.files.set(fileId, { owner, address })
    return { fileId }
  }

  /** The addresses of the caller's own uploads, by their ids joined by commas. */
  picturesOf(call: Call, ids: string | undefined) {
    return listed(ids).map(id => {
      const file = this.files.get(id)
      if (file?.owner !== caller(call)) throw refusal(call, '图片已失效，请重新上传')
      return file.address
    })
  }
}

export const listed = (ids = '') => ids.split(',').filter(Boolean)
