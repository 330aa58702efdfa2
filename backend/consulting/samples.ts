import dayjs from 'dayjs'
import { CaseStatus } from '../../src/services/consulting/codes'
import { MemberStatus } from '../../src/services/membership/codes'
import { addResident, type Resident } from '../people'
import { centreOf } from '../services/messages'
import { peopleOf } from './chats'
import type { Expert, Consultation, Desk, Evaluation, Matter, Office } from './desk'

/** Sample matters began during the day, never later than now. */
function momentOf(daysAgo: number, minutesLater = 0) {
  const start = dayjs()
    .subtract(daysAgo, 'day')
    .hour(9 + (daysAgo % 8))
    .minute((daysAgo * 17) % 60)
  return (daysAgo ? start : dayjs().subtract(3, 'hour')).add(minutesLater, 'minute')
}
export const timeOf = (daysAgo: number, minutesLater = 0) =>
  momentOf(daysAgo, minutesLater).format('YYYY-MM-DD HH:mm:ss')

export interface SampleExpert extends Pick<Expert, 'id' | 'gender' | 'workYear' | 'intro' | 'phone'> {
  name: string
  office: Office
  /** A path in media. */
  picture?: string
  /** Positions among the case types. */
  labels: number[]
  /** For those who have no account yet. */
  resident?: Partial<Resident>
}

export function hire(desk: Desk, { name, picture, labels, resident, ...rest }: SampleExpert) {
  const { town, trade } = desk
  const headImg = picture ? `/u/cms/${picture}.webp` : null
  const person =
    town.byPhone(rest.phone) ??
    addResident(town, { phone: rest.phone, name, status: MemberStatus.stranger, ...resident })
  person[`${trade.role}Id`] = rest.id
  person.avatar ||= headImg ?? ''
  desk.experts.push({ ...rest, name, person, headImg, labels: labels.map(index => trade.caseTypes[index]) })
}

export interface SampleMatter {
  /** The last four digits of the member's phone number. */
  by: string
  daysAgo: number
  /** Positions among the case types and the experts. */
  type: number
  with?: number[]
  text: string
  isAnonymous?: boolean
  /** Paths in media. */
  pictures?: string[]
}

export const matterOf = (desk: Desk, id: string, sample: SampleMatter): Matter => ({
  id,
  member: desk.town.byPhone(`1380000${sample.by}`)!,
  type: desk.trade.caseTypes[sample.type],
  context: sample.text,
  isAnonymous: !!sample.isAnonymous,
  pictures: (sample.pictures ?? []).map(path => `/u/cms/${path}.webp`),
  createTime: timeOf(sample.daysAgo),
  experts: (sample.with ?? []).map(index => desk.experts[index]),
})

/** The first expert gets the words; from four stars on the matter counts as solved. */
export const evaluationOf = (
  { experts }: Matter,
  [stars, words]: [number, string],
  createTime: string,
): Evaluation => ({
  status: stars >= 4 ? CaseStatus.solved : CaseStatus.unsolved,
  createTime,
  marks: experts.map((expert, index) => ({
    expert,
    attitudeScore: Math.min(stars + 1, 5),
    qualityScore: stars,
    reactionScore: stars,
    context: index ? '' : words,
  })),
})

export interface SampleCase extends SampleMatter {
  /** Without it the case is still going on. */
  verdict?: [stars: number, words: string]
  /** Who speaks: 0 the member, else the place in the team. */
  talk?: [who: number, text: string][]
}

/** Who a line of a case goes to, and as what kind. */
type Addressing = (consultation: Consultation, from: string) => { gid?: string; tid?: string; mtype?: number }

/** The samples stand newest first, and are numbered from 1001. */
export function addCases(desk: Desk, prefix: string, samples: SampleCase[], addressOf: Addressing) {
  for (const [index, sample] of samples.entries()) {
    const matter = matterOf(desk, `${prefix}${1001 + index}`, sample)
    const consultation: Consultation = { ...matter, status: CaseStatus.goingOn }
    if (sample.verdict) {
      consultation.endTime = timeOf(sample.daysAgo, 50)
      consultation.evaluation = evaluationOf(consultation, sample.verdict, consultation.endTime)
      consultation.status = consultation.evaluation.status
    }
    desk.consultations.push(consultation)
    for (const [turn, [who, msg]] of (sample.talk ?? []).entries()) {
      const fid = peopleOf(consultation)[who]
      const minutesAgo = dayjs().diff(momentOf(sample.daysAgo, turn * 2), 'minute')
      // Phones keep these lines, and know them again after a restart.
      const line = { id: `${consultation.id}line${turn}`, sid: consultation.id, msg }
      centreOf(desk.town).speak(fid, { ...addressOf(consultation, fid), ...line }, { minutesAgo })
    }
  }
}

export interface SampleQuestion extends SampleMatter {
  answers?: [expert: number, text: string, isAdopted?: true][]
}

export function addQuestions(desk: Desk, prefix: string, samples: SampleQuestion[]) {
  for (const [index, sample] of samples.entries()) {
    const id = `${prefix}${1001 + index}`
    const answers = (sample.answers ?? []).map(([expert, context, isAdopted], turn) => ({
      id: `${id}r${turn}`,
      expert: desk.experts[expert],
      context,
      isAdopted,
      createTime: timeOf(sample.daysAgo, 35 * (turn + 1)),
    }))
    desk.questions.push({ ...matterOf(desk, id, sample), answers })
  }
}
