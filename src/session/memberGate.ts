import { orNothing } from '@/common/http'
import { ask, during, openPage, storage, toast, type Question } from '@/kit'
import { MemberStatus, smcx, type MembershipStatus } from '@/services/membership'
import { useUser } from '@/store/user'

export const joinState = '/pages/form/ruhui_status/ruhui_status'
export const realNamePage = '/pages/user/vip_one/vip_one'

/** What the membership service's answer says of a person. Its status is a text: a number says nothing. */
export function standingOf({ status }: Partial<MembershipStatus>) {
  switch (status) {
    case MemberStatus.joined:
    case MemberStatus.found:
      return 'member'
    case MemberStatus.refused:
      return 'refused'
    case MemberStatus.inReview:
      return 'underReview'
    case MemberStatus.stranger:
    case MemberStatus.unbound:
    case MemberStatus.left:
    case MemberStatus.moved:
      return 'unverified'
    default:
      // Whatever has a name has a standing, too.
      status satisfies undefined
      return 'unknown'
  }
}
export const isMember = (answer: MembershipStatus) => standingOf(answer) === 'member'

type Standing = ReturnType<typeof standingOf>
/** What follows for everybody but a member. */
export type WaysIn = Record<Exclude<Standing, 'member'>, (answer: MembershipStatus) => unknown>

/** The one gate: whether the answer is a member's. Anyone else is told why not, and led to what comes next for them. */
export function admits(answer: MembershipStatus, waysIn: WaysIn) {
  const standing = standingOf(answer)
  if (standing === 'member') return true
  void waysIn[standing](answer)
  return false
}

/** Why the application was refused, and the way to the next one. */
export const showRefusal = ({ applyResultInfo }: MembershipStatus, query: object = {}) =>
  openPage(joinState, { status: 'two', resmsg: applyResultInfo, ...query })

interface Gate {
  refused: Question
  review: (() => unknown) | string
  realName: Question
  /** What those are asked who left the union or moved away, where it has other words. */
  former?: Question
  /** Tells the real-name check where the user came from. */
  biaoshi?: string
  /**
   * What a member's answer leaves on the phone: nothing, or the flag, and beside it
   * `name`: the name; `member`: the ID number, and the name only together with it;
   * `menu`: the same, but of one who joined through the app the name in any case.
   */
  keeps: 'nothing' | 'flag' | 'name' | 'member' | 'menu'
  /** Asks also for a known member whose name the phone doesn't have. */
  needsName?: true
  /** Said when the answer is none of the known ones; nothing when empty. */
  other: string
  /** Here a status counts as a number, too. */
  takesNumbers?: true
}

const yesOrNo = { confirmText: '是', cancelText: '否' }

/** Nearly all gates differ only in the words for what the user wanted. */
const gateTo = (what: string, rest: Partial<Gate> = {}): Gate => ({
  refused: { text: `您的入会申请被拒绝，无法${what}，是否查看入会拒绝原因？`, confirmText: '查看' },
  review: `入会申请审核中，暂时无法${what}，请耐心等待！`,
  realName: { text: `您需要实名认证之后才可以${what}，是否去认证？`, ...yesOrNo },
  keeps: 'flag',
  other: '网络开小差了，请检查您的网络状态！',
  ...rest,
})

const former = { text: '您需要实名认证之后才可以进入执行本操作，是否去认证？', ...yesOrNo }

const gates = {
  menu: gateTo('执行本操作', { keeps: 'menu', former }),
  letter: gateTo('执行本操作', { keeps: 'member', former }),
  writer: gateTo('执行本操作', { keeps: 'name', needsName: true, former }),
  fuCard: gateTo('领取福卡', { keeps: 'nothing', biaoshi: 'fk' }),
  kabao: gateTo('查看我的卡包'),
  youhui: gateTo('查看我的优惠券'),
  featured: gateTo('查看我的优惠券', { other: '系统服务器繁忙，请稍后再试' }),
  hunlian: gateTo('进入婚恋系统', { biaoshi: 'hunlian', review: '入会申请审核中，暂时无法进入婚恋，请耐心等待！' }),
  puhui: gateTo('参与普惠活动', {
    biaoshi: 'ph',
    other: '',
    takesNumbers: true,
    review: () => ask({ title: '提示', text: '入会申请审核中，暂时无法参与普惠活动，请耐心等待' }),
    realName: {
      title: '提示',
      text: '您还未进行实名认证，无法参与普惠活动，是否前往实名认证？',
      confirmText: '立即前往',
    },
  }),
}
export type GateName = keyof typeof gates

/** Keeps what a member's answer tells, so that later gates need not ask again. */
export function keepMember({ status, cardNo, memName }: MembershipStatus, keeps: Gate['keeps'] = 'member') {
  const user = useUser()
  user.ishuiyuan = 1
  // Who became a member since the login has no identity in its record yet.
  if (cardNo && memName) user.amendRecord({ idCard: cardNo, realName: memName })
  if (keeps === 'nothing') return
  storage.set('ishuiyuan', 1)
  if (keeps === 'flag') return
  if (cardNo && keeps !== 'name') storage.set('idCard', cardNo)
  const keepsName = cardNo || keeps === 'name' || (keeps === 'menu' && status === MemberStatus.joined)
  if (memName && keepsName) storage.set('memName', memName)
}

/** Asks anew who the person is to the union, and keeps a member's answer. Without an answer it says so. */
export async function refreshMember(keeps?: Gate['keeps'], takesNumbers = false) {
  const data = (await orNothing(smcx()))?.data
  if (data && takesNumbers) data.status = String(data.status) as MemberStatus
  if (data && isMember(data)) keepMember(data, keeps)
  // A login that has just ended has had its own words.
  if (!data && storage.get('token')) toast('网络开小差了，请检查您的网络状态！')
  return data
}

const isFormer = ({ status }: MembershipStatus) => status === MemberStatus.left || status === MemberStatus.moved

const waysPast = ({ refused, review, realName, former, biaoshi, other }: Gate): WaysIn => ({
  refused: async answer => (await ask(refused)) && showRefusal(answer),
  underReview: () => (typeof review === 'string' ? toast(review) : review()),
  unverified: async answer =>
    (await ask((isFormer(answer) && former) || realName)) && openPage(realNamePage, { from: 'cxsq', biaoshi }),
  unknown: () => other && toast(other),
})

/** Resolves with true for a union member. A page that asks by itself as it shows isn't covered meanwhile. */
export async function memberGate(name: GateName, { covers = true } = {}): Promise<boolean> {
  const gate: Gate = gates[name]
  const isKnown = Number(storage.get('ishuiyuan')) === 1 && (!gate.needsName || !!storage.get('memName'))
  if (gate.keeps !== 'nothing' && isKnown) return true
  const answer = refreshMember(gate.keeps, gate.takesNumbers)
  const data = await (covers ? during('执行中......', answer) : answer)
  return !!data && admits(data, waysPast(gate))
}
