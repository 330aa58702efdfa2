/*
 * Describes three kinds of applications (transfers, legal persons and unit setups) in one shape,
 * so that the same list and progress views can serve them all. load fetches the rows through
 * listIn, which evens out the different ways of answering "none"; lines turns a row into labelled
 * texts, and progress turns its status into a percentage and steps. Rows go from load to the other
 * two unchanged.
 */
import { answered, CallError, networkText, type CallTexts, type Reply } from '@/common/http'
import { entryFor } from '@/common/records'
import type { Step } from '@/components/page/RecordProgress.vue'
import type { PagePath } from '@/kit'
import {
  queryLegalPersonRecords,
  queryTransfers,
  queryUnitSetupRecords,
  ReviewStatus,
  TransferStatus,
  type LegalPersonRecord,
  type TransferRecord,
  type UnitSetupRecord,
} from '@/services/union'
import IconApproved from '~icons/ph/check-bold'
import IconApproval from '~icons/ph/stamp'
import IconApplicant from '~icons/ph/user-gear'
import IconRefused from '~icons/ph/x-bold'
import { noAnswer } from './rules'

interface Progress {
  percent: number
  steps: Step[]
}

/** How the applications for one service are listed, and how the progress of one of them reads. */
export interface ApplicationKind<Row> {
  /**
   * Resolves to an empty array when there are no records and rejects when the service refuses for
   * another reason.
   */
  load: () => Promise<Row[]>
  /**
   * The keys are the labels as shown, so they must differ within a row.
   */
  lines: (row: Row) => Record<string, string>
  linkText: string
  empty?: string
  progressPage: PagePath
  /** Nothing for a state that the app doesn't know. */
  progress: (row: Row) => Progress | undefined
  noneText: string
}

/** What the service answers to somebody who is no member. */
const notMember = '30000'

/** These services say "none" in several ways, and some of them by a refusal. Any other refusal says nothing of the records. */
async function listIn<Data, Row>(
  call: Promise<Reply<Data>>,
  pick: (data: Data) => Row[] | string | undefined,
  texts: CallTexts = { failure: networkText },
) {
  // A refusal has to come back as a reply here, because its data and code may still mean "none".
  const reply = await answered(call, texts)
  const rows = pick(reply.data)
  // An array counts whatever the reply's status is.
  if (Array.isArray(rows)) return rows
  // A successful reply without an array, the data '0' and the code for non-members all become an
  // empty list.
  if (reply.isOk || reply.data === '0' || reply.code === notMember) return []
  throw new CallError('refused', reply)
}

/**
 * Steps are done unless rest says otherwise; it is spread last so that it can override done.
 */
const step = (icon: Step['icon'], title: string, time: string | undefined, text: string, rest?: Partial<Step>) => ({
  icon,
  title,
  time,
  text,
  done: true,
  ...rest,
})
/**
 * Shared by the progress of legal persons and unit setups, so it must not be changed in place.
 */
const awaited = step(IconApproval, '等待审批', '等待审批中...', '等待审批', { done: false })

export const transfers: ApplicationKind<TransferRecord> = {
  // The rows sit in content here and keep the service's order, whereas the other two kinds are
  // reversed.
  load: () => listIn(queryTransfers(), data => data?.content),
  lines: row => ({
    '原所属工会：': row.exLaborunName,
    '原所属单位：': row.exUnitName,
    '转入工会：': row.laborName,
    '转入单位：': row.unitName,
    '申请时间： ': row.submitTime,
  }),
  linkText: '点击查看转会进度',
  empty: '您暂时还没有转会记录哦',
  progressPage: '/pages/form/zhjdcx/zhjdcx',
  progress({ applyStatus, submitTime, dealTime, applyResultInfo }) {
    const submitted = step(IconApplicant, '转会申请提交', submitTime, '转会申请已提交')
    const waiting = step(IconApproval, '所属工会审批', '等待审批', '审批中', { done: false, isUnderWay: true })
    const approved = step(IconApplicant, '转会申请审批', dealTime, '转会申请审批已通过')
    // A refused transfer has both steps done, yet its percentage is 0. The remark keeps its label
    // even when no reason was given.
    const refused = step(IconRefused, '您被拒绝转会', dealTime, '您被拒绝转会，请重新提交转会申请', {
      remark: `拒绝理由： ${applyResultInfo ?? ''}`,
    })
    // The Record type demands an entry for each status, so a new TransferStatus fails the type
    // check until it is described here.
    const states: Record<TransferStatus, Progress> = {
      [TransferStatus.waiting]: { percent: 50, steps: [submitted, waiting] },
      [TransferStatus.approved]: { percent: 100, steps: [submitted, approved] },
      [TransferStatus.refused]: { percent: 0, steps: [submitted, refused] },
    }
    // The status is made a number first, so '1' and 1 find the same entry.
    return entryFor(states, Number(applyStatus))
  },
  noneText: '您还没有转会记录哦！',
}

export const legalPersons: ApplicationKind<LegalPersonRecord> = {
  // The rows lie one level deeper, in the data of the reply's data. listIn always gives an array,
  // so reverse also works when there are none.
  load: async () => (await listIn(queryLegalPersonRecords(), data => data?.data)).reverse(),
  lines: row => ({ '所属工会：': row.laborunName, '申请人姓名：': row.memName, '申请时间：': row.submitTime }),
  linkText: '点击查看办理进度',
  progressPage: '/pages/form/frzgsqjdcx/frzgsqjdcx',
  progress({ status, submitTime, dealTime }) {
    // A function, because the title of the first step differs between an approved and a waiting
    // application.
    const submitted = (title: string) => step(IconApplicant, title, submitTime, '法人资格办理已提交')
    const approved = step(IconApproved, '法人资格办理审批', dealTime, '已审批通过')
    const states: Record<ReviewStatus, Progress> = {
      [ReviewStatus.approved]: { percent: 100, steps: [submitted('法人资格办理提交'), approved] },
      [ReviewStatus.waiting]: { percent: 50, steps: [submitted('法人资格办理申请提交'), awaited] },
    }
    return entryFor(states, Number(status))
  },
  noneText: '您还没有法人资格办理申请记录哦！',
}

export const unitSetups: ApplicationKind<UnitSetupRecord> = {
  // The reply's data is itself the list here, and noAnswer replaces the default texts of listIn.
  load: async () => (await listIn(queryUnitSetupRecords(), data => data, noAnswer)).reverse(),
  lines: row => ({
    '上级工会：': row.parentLaborunName,
    '单位名称：': row.unitName,
    '行政区划：': row.administratName,
    '申请时间：': row.submitTime,
  }),
  linkText: '点击查看建会进度',
  progressPage: '/pages/form/jhjdcx/jhjdcx',
  progress({ status, submitTime, dealTime }) {
    const submitted = step(IconApplicant, '建会申请提交', submitTime, '建会申请已提交')
    const approved = step(IconApproved, '所属工会审批', dealTime, '已审批通过，成功建会')
    // Only two states are described, so unlike a transfer this kind has no progress for a refusal.
    const states: Record<ReviewStatus, Progress> = {
      [ReviewStatus.approved]: { percent: 100, steps: [submitted, approved] },
      [ReviewStatus.waiting]: { percent: 50, steps: [submitted, awaited] },
    }
    return entryFor(states, Number(status))
  },
  noneText: '您还没有申请建会哦！',
}
