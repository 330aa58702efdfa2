/*
 * Takes applications for legal aid from submission to a lawyer and on to evaluation. `AidOffice`
 * holds the applications and notices and makes the changes of status, while `aidCalls` checks the
 * requests and passes them on. A new application is received and then followed: timers approve it
 * and assign a lawyer unless the member revokes it during review. Each change of status is
 * recorded in the application's steps, and the main ones also send notices.
 */
import type { AssistanceCase, AssistanceCaseRecord } from '../../../src/services/law/aid'
import { AidStatus, AidStep, NoticeStatus } from '../../../src/services/law/codes'
import type { LegalNotice } from '../../../src/services/law/shared'
import { evaluate, workOf } from '../../consulting/cases'
import { listed, type Desk, type Matter } from '../../consulting/desk'
import { matterIn, profile } from '../../consulting/records'
import { answerPage, caller, ok, refusal, refuse, service, type Call } from '../../service'
import { timeText } from '../../time'
import { isMobile } from '../../town'
import { levelsOf } from './trade'

export interface Application extends Matter {
  status: AidStatus
  actionLevel: number
  contactNumber: string
  contactAddr: string
  steps: AssistanceCaseRecord[]
}

const levels = levelsOf('区县援助', '市总援助')
/**
 * Picked by `actionLevel - 1`, so level 1 gives the first name and level 2 the second. Keep the
 * order in line with `levels`.
 */
const unions = ['区总工会', '市总工会']
/** Long enough to add material or to think better of it. */
const reviewSeconds = 60
/**
 * Counted from the approval, so a lawyer is assigned 75 seconds after the application came in.
 */
const assignSeconds = 15

/** The unions' side of legal aid: it reviews, assigns a lawyer, and tells those concerned. */
export class AidOffice {
  /**
   * Newest first, because `receive` puts each one at the front.
   */
  readonly applications: Application[] = []
  /** `to` is a member's user id or a lawyer's id. */
  readonly notices: (LegalNotice & { to: string })[] = []

  constructor(readonly desk: Desk) {}

  /**
   * Sets the status of the application together with the new step, so the last step and the
   * application agree. Use it instead of writing `status` directly.
   */
  private step(
    row: Application,
    status: AidStep,
    caseStatus: AidStatus,
    createTime: string,
    remark: string | null = null,
  ) {
    row.status = caseStatus
    row.steps.push({
      laborunName: unions[row.actionLevel - 1],
      status,
      caseStatus,
      createTime,
      updatetime: null,
      remark,
    })
  }

  /**
   * Puts the notice at the front of the one list that all recipients share. `relationId` links it
   * back to the application.
   */
  private tell(to: string, { id: relationId }: Application, title: string, content: string, createTime: string) {
    const notice = { title, content, createTime, updateTime: createTime, status: NoticeStatus.unread }
    this.notices.unshift({ ...notice, to, id: this.desk.town.newId(), relationId })
  }

  /**
   * Gives the application its first step, dated with its own creation time. `close` relies on
   * there being at least one.
   */
  receive(row: Application) {
    this.applications.unshift(row)
    this.step(row, AidStep.reviews, AidStatus.inReview, row.createTime)
  }

  /**
   * Writes two steps with one time and one case status: the approval and the start of the search
   * for a lawyer. Passing a `time` dates the steps and the notice alike.
   */
  pass(row: Application, time = timeText()) {
    this.step(row, AidStep.passed, AidStatus.awaitsLawyer, time)
    this.step(row, AidStep.seeksLawyer, AidStatus.awaitsLawyer, time)
    this.tell(
      row.member.id,
      row,
      '援助申请审核通过',
      `您关于${row.type.caseName}的申请已通过，正在为您指派律师。`,
      time,
    )
  }

  /**
   * The reason serves as the remark of the step and as the text of the notice.
   */
  refuse(row: Application, reason: string, time = timeText()) {
    this.step(row, AidStep.refused, AidStatus.refused, time, reason)
    this.tell(row.member.id, row, '援助申请未通过', reason, time)
  }

  assign(row: Application, time = timeText()) {
    // Skips the applicant, who may be a lawyer too. The desk needs at least one other expert, or
    // the lines below fail on a missing lawyer.
    const lawyer = this.desk.experts.find(({ person }) => person !== row.member)!
    row.experts = [lawyer]
    this.step(row, AidStep.hasAssigned, AidStatus.goingOn, time)
    this.tell(row.member.id, row, '已为您指派律师', `${lawyer.name}律师将为您提供援助，请注意接听来电。`, time)
    // The lawyer's notice goes to the lawyer's id and not to the user id, which keeps it out of
    // the same person's box as a member.
    this.tell(lawyer.id, row, `您有新的${row.type.caseName}援助案件`, '请尽快与申请人联系。', time)
  }

  /** Ending is no step of its own: the last one tells of it. */
  close(row: Application, status: AidStatus, time = timeText()) {
    // Changes the last step along with the application, so the history shows the end without a new
    // entry.
    row.status = row.steps.at(-1)!.caseStatus = status
    row.endTime = time
  }

  /** Reviews and assigns by itself, unless the member revokes first. */
  follow(row: Application) {
    const { town } = this.desk
    town.later(reviewSeconds, () => {
      // A revocation does not stop the timer. This check makes it do nothing once the application
      // has left review.
      if (row.status !== AidStatus.inReview) return
      this.pass(row)
      // Needs no such check, because revoking is refused once the review is over.
      town.later(assignSeconds, () => this.assign(row))
    })
  }

  /**
   * Only a case that is going on can be evaluated, and closing it here rules out a second
   * evaluation. `evaluate` comes first, so if it throws, the case stays open.
   */
  takeEvaluation(call: Call) {
    const row = this.desk.findOwn(call, this.applications, 'assistanceCaseId')
    if (row.status !== AidStatus.goingOn) throw refusal(call, '现在不能评价这次援助')
    evaluate(call, row)
    this.close(row, AidStatus.finished)
  }
}

/**
 * Picks the fields for the client and leaves out the steps and the experts, which have calls of
 * their own. A member without a real name appears under the profile's user name.
 */
function recordOf(row: Application): AssistanceCase {
  const { id, type, member, context, status, createTime, actionLevel, contactNumber, contactAddr } = row
  return {
    id,
    caseLabelId: type.id,
    caseName: type.caseName,
    initiatorName: member.realName || profile(member).userName,
    context,
    status,
    createTime,
    actionLevel,
    contactNumber,
    contactAddr,
  }
}

function answerApplications(call: Call, rows: Application[]) {
  // A missing status becomes NaN and an empty one 0. Both are falsy, so the list is then not
  // filtered.
  const status = Number(call.get('fields').status)
  return answerPage(call, rows.filter(row => !status || row.status === status).map(recordOf))
}

export function aidCalls(office: AidOffice) {
  const { desk, applications, notices } = office
  const api = service().basePath(desk.trade.base)

  api.post('/assistanceCase/v2/activiLevel', call => {
    caller(call, 'operator')
    return ok(call, levels)
  })

  api.post('/assistanceCase/v2/app/addInfo', call => {
    // Read before `id` is looked at, so added material goes through the same reading as a new
    // application.
    const matter = matterIn(call, desk, 400)
    const { id, actionLevel, contactNumber = '', contactAddr } = call.get('fields')
    // The level arrives as text, so the known values are compared as text. An unknown one is
    // refused before it is turned into a number.
    if (!levels.some(({ value }) => String(value) === actionLevel)) return refuse(call, '请选择申请援助的对象')
    if (!isMobile(contactNumber) || !contactAddr) return refuse(call, '请填写联系人电话和地址')
    // With an id the call adds to an existing application: text and pictures are appended and the
    // contact details replaced. The level stays as first chosen, though the request must still
    // name a valid one.
    if (id) {
      const row = desk.findOwn(call, applications, 'id')
      if (row.status !== AidStatus.inReview) return refuse(call, '审核已结束，不能再补充材料')
      row.context += `\n补充：${matter.context}`
      row.pictures.push(...matter.pictures)
      Object.assign(row, { contactNumber, contactAddr })
    } else {
      const row: Application = {
        ...matter,
        status: AidStatus.inReview,
        actionLevel: Number(actionLevel),
        contactNumber,
        contactAddr,
        steps: [],
      }
      // Receiving comes first: it sets the status and the first step that the timers and a
      // revocation build on.
      office.receive(row)
      office.follow(row)
    }
    return ok(call)
  })

  api.post('/assistanceCase/app/revoke', call => {
    caller(call, 'operator')
    const row = desk.findOwn(call, applications, 'assistanceCaseId')
    // Revoking, like adding material, is possible only during review, which is what lets the
    // assignment timer run unchecked.
    if (row.status !== AidStatus.inReview) return refuse(call, '审核已结束，不能撤销')
    office.close(row, AidStatus.revoked)
    return ok(call)
  })

  api.post('/assistanceCase/app/queryListByPage', call => {
    const person = caller(call, 'operator')
    return answerApplications(
      call,
      applications.filter(({ member }) => member === person),
    )
  })

  api.post('/assistanceCaseRecord/app/queryListByCaseId', call => {
    caller(call, 'operator')
    const { steps } = desk.find(call, applications)
    return ok(call, { content: steps, total: steps.length })
  })

  api.post('/assistanceCase/queryExecutorLawyerInfo', call => {
    caller(call, 'operator')
    // An empty list leaves `lawyer` undefined, which is answered with a refusal instead of an
    // empty record.
    const [lawyer] = desk.find(call, applications).experts
    return lawyer ? ok(call, desk.recordOf(lawyer)) : refuse(call, '尚未指派律师')
  })

  api.post('/assistanceCase/app/queryLawyerList', call =>
    answerApplications(call, workOf(desk.callingExpert(call, 'operator'), applications)),
  )

  api.post('/assistanceCase/queryDetail', call => {
    desk.callingEither(call)
    return ok(call, recordOf(desk.find(call, applications, 'id')))
  })

  /** A lawyer has two boxes: `operator` says whether the member's or the lawyer's is meant. */
  function noticesOf(call: Call) {
    const { id } = desk.callingEither(call)
    // An empty or missing `operator` falls back to the id of the caller.
    return notices.filter(({ to }) => to === (call.get('fields').operator || id))
  }

  // Drops `to` from each notice, since it only serves to pick the box.
  api.post('/news/app/getNewsList', call =>
    answerPage(
      call,
      noticesOf(call).map(({ to: _, ...notice }): LegalNotice => notice),
    ),
  )

  api.post('/news/app/read', call => {
    const ids = listed(call.get('fields').newsIds)
    // Looks only through the chosen box, so ids from elsewhere are ignored. The filtered array
    // holds the stored notices themselves, so the change lasts.
    for (const notice of noticesOf(call)) if (ids.includes(notice.id)) notice.status = NoticeStatus.read
    return ok(call)
  })

  return api
}
