import { Asker, QuestionStatus } from '../../src/services/consulting/codes'
import type {
  ConsultingCase,
  ExpertFields,
  QuestionCase,
  ReplyFields,
  Scores,
} from '../../src/services/consulting/records'
import type { CaseUser } from '../../src/services/law'
import { caller, refusal, type Call } from '../service'
import { timeText } from '../time'
import type { Person } from '../town'
import type { Expert, Answer, Consultation, Desk, Evaluation, Matter, Question } from './desk'

export const profile = ({ nickName, avatar }: Person): CaseUser => ({
  userName: nickName || '职工',
  avatar: avatar || null,
})

/** Who has asked anonymously is known to nobody else. */
const isHiddenFrom = (reader: Person | undefined, { member, isAnonymous }: Matter) => isAnonymous && reader !== member

/**
 * What a case's experts know its member by, in its chat as in its record. The real id would tie an anonymous case to the
 * same member's named ones, and to their profiles and posts in the other services.
 */
export const chatIdOf = ({ id, member, isAnonymous }: Matter) => (isAnonymous ? `anonymous${id}` : member.id)

/** The only way in which a matter's member is named. */
export const memberSeenBy = (reader: Person | undefined, matter: Matter): CaseUser =>
  isHiddenFrom(reader, matter) ? { userName: '匿名用户', avatar: null } : profile(matter.member)

export const isFavourable = ({ attitudeScore, qualityScore, reactionScore }: Evaluation['marks'][number]) =>
  attitudeScore + qualityScore + reactionScore >= 12

/** What members have said of an expert. */
export const marksOf = (expert: Expert, matters: Matter[]) =>
  matters.flatMap(matter =>
    (matter.evaluation?.marks ?? [])
      .filter(mark => mark.expert === expert)
      .map(mark => ({ ...mark, matter, createTime: matter.evaluation!.createTime })),
  )

const hasStars = (mark: Scores) => mark.attitudeScore + mark.qualityScore + mark.reactionScore > 0

/** A counsellor's ending is kept as an evaluation that says nothing. The member's own may still take its place. */
export const isSilent = ({ marks }: Evaluation) => marks.every(mark => !hasStars(mark) && !mark.context)

/** From 0 to 1; nothing while nobody has given stars. */
export function favourableShare(marks: Evaluation['marks']) {
  const starred = marks.filter(hasStars)
  return starred.length ? Number((starred.filter(isFavourable).length / starred.length).toFixed(2)) : undefined
}

export const evaluable = (desk: Desk) => [...desk.consultations, ...desk.others()]

export function expertFields(expert: Expert, desk: Desk): ExpertFields {
  const { id, person, office, headImg, gender, phone, workYear, intro, labels } = expert
  return {
    id,
    userId: person.id,
    headImg,
    gender,
    phone,
    workYear,
    intro,
    officeId: office.id,
    offiName: office.name,
    address: office.address,
    caseLabels: labels,
    consultingCount: desk.consultations.filter(({ experts }) => experts.includes(expert)).length,
  }
}

export const filesOf = ({ pictures }: Matter) => pictures.map(fileAddr => ({ fileAddr }))

export function caseRecord(consultation: Consultation, reader: Person, desk: Desk): ConsultingCase {
  const { id, type, context, isAnonymous, status, createTime, member, pictures, experts } = consultation
  const { userName, avatar } = memberSeenBy(reader, consultation)
  const { role } = desk.trade
  const memberId = reader === member ? member.id : chatIdOf(consultation)
  return {
    id,
    caseName: type.caseName,
    context,
    anonymous: isAnonymous ? Asker.anonymous : Asker.named,
    status,
    createTime,
    createUser: memberId,
    initiator: memberId,
    initiatorName: userName,
    avatar,
    files: pictures,
    fileInfoList: filesOf(consultation),
    [role]: desk.recordOf(experts[0]),
    [`${role}Name`]: experts[0].name,
    [`${role}UserId`]: experts[0].person.id,
    headImg: experts[0].headImg,
  }
}

export function questionRecord(question: Question, reader: Person, desk: Desk): QuestionCase {
  const { id, type, context, isAnonymous, createTime, answers, experts } = question
  const { userName, avatar } = memberSeenBy(reader, question)
  return {
    id,
    caseName: type.caseName,
    context,
    anonymous: isAnonymous ? Asker.anonymous : Asker.named,
    status: answers.length ? QuestionStatus.answered : desk.trade.unanswered,
    createTime,
    updateTime: answers.at(-1)?.createTime ?? createTime,
    initiatorName: userName,
    initiatorAvatar: avatar,
    files: filesOf(question),
    ...(desk.trade.role === 'lawyer'
      ? { lawyerId: answers.find(({ isAdopted }) => isAdopted)?.expert.id ?? null }
      : { doctorId: experts[0]?.id ?? null, doctorName: experts[0]?.name ?? null }),
  }
}

export const replyFields = ({ id, context, createTime, isAdopted }: Answer, question: Question): ReplyFields => ({
  id,
  caseId: question.id,
  context,
  createTime,
  updateTime: createTime,
  status: isAdopted ? 4 : 1,
})

/** A new matter as the caller's form describes it, still without experts. */
export function matterIn(call: Call, desk: Desk, longest = 200): Matter {
  const member = caller(call, 'initiator', 'operator')
  const { caseLabelId, context = '', anonymous, fileIds } = call.get('fields')
  const type = desk.trade.caseTypes.find(({ id }) => id === caseLabelId)
  if (!type) throw refusal(call, '请选择问题类型')
  if (!context || context.length > longest) throw refusal(call, `请用1到${longest}个字描述您的问题`)
  const pictures = desk.picturesOf(call, fileIds)
  if (pictures.length > 6) throw refusal(call, '最多可上传6张图片')
  const isAnonymous = anonymous === String(Asker.anonymous)
  return { id: desk.town.newId(), member, type, context, isAnonymous, pictures, createTime: timeText(), experts: [] }
}
