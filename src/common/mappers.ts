/*
 * Turns records of the services into the flat rows that lists show, and holds the tables that put
 * codes into words. The two member lists build on one shared row and each adds a single field,
 * while notices and activities are mapped on their own. The mappers keep no state: a row depends
 * only on the record handed in and on the tables.
 */
import type { Numeric } from '@/common/records'
import { displayName, type Named } from './displayName'

export { displayName }

/** What the dating service means by its codes. */
export const education: Record<string, string> = { 0: '', 1: '博士', 2: '硕士', 3: '本科', 4: '大专', 5: '高中及以下' }
/**
 * The codes have a gap: 2 has no entry, so looking it up gives undefined.
 */
export const shouyehunyin: Record<string, string> = { 0: '', 1: '未婚', 3: '离异', 4: '丧偶' }
const sexIcon: Record<string, string> = { 1: 'iconnanhaix', 2: 'iconnvhaix' }
const activityState: Record<string, string> = { 4: '已发布', 5: '报名中', 6: '报名结束', 7: '进行中', 8: '已结束' }

/** What the rows need of the dating service's records. */
interface DatingMember extends Named {
  userId: string
  id_no?: string
  age: number | null
  height: Numeric | null
  weight: Numeric | null
  headImg?: string | null
  education: Numeric | null
  hasFllow: Numeric
  sex?: Numeric | null
  liveArea: string | null
  title: string | null
  makingFriendsStatusText: string
  isOnline: Numeric
  nature?: string
  authentication_status?: Numeric
}

interface DatingActivity {
  id: string
  activityName: string
  applyBeginTime: string
  applyNum: Numeric
  unitName: string
  state: Numeric
  activityPic: string
}

/**
 * No education counts as code 0 and gives an empty text. Object keys are strings, so 3 and "3"
 * both find 本科. A sex without an icon, null included, gives the word 未知 where others give an icon
 * name.
 */
const memberRow = (member: DatingMember) => ({
  userId: member.userId,
  name: displayName(member),
  id_no: member.id_no,
  age: member.age,
  height: member.height,
  weight: member.weight,
  headImg: member.headImg,
  education: education[member.education ?? 0],
  has_fllow: Number(member.hasFllow),
  sex: sexIcon[member.sex ?? 0] ?? '未知',
  live_area: member.liveArea,
  title: member.title,
  jyzt: member.makingFriendsStatusText,
  isOnline: member.isOnline,
})

/**
 * Derived from the mapper, so a field added or dropped there changes this type too.
 */
export type MemberRow = ReturnType<typeof memberRow>

/** Rows of lists from what the services send. */
export const $M = {
  p_List: (message: { id: string; noticesTitle: string; createTime: string; noticesContent: string }) => ({
    id: message.id,
    title: message.noticesTitle,
    time: message.createTime,
    content: message.noticesContent,
  }),
  h_wdfs_list: (member: DatingMember) => ({ ...memberRow(member), nature: member.nature }),
  h_tuijian_list: (member: DatingMember) => ({
    ...memberRow(member),
    marital_status: shouyehunyin[member.authentication_status ?? 0],
  }),
  // A state that the table doesn't name is passed on as it was sent: 5 gives 报名中, while 9 stays 9.
  h_activity_list: (activity: DatingActivity) => ({
    id: activity.id,
    title: activity.activityName,
    apply_begin_time: activity.applyBeginTime,
    apply_num: activity.applyNum,
    labor_union_name: activity.unitName,
    state: activityState[activity.state] ?? activity.state,
    activity_pic: activity.activityPic,
  }),
}
