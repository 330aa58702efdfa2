import { accepted, answered } from '@/common/http'
import { $fd } from '@/common/oneTap'
import { pause } from '@/common/pause'
import { ask, during, openPage, toast, type PagePath } from '@/kit'
import { Certification, Friendship, queryLegacyDetail } from '@/services/dating'
import { loginPage } from '@/session/access'
import { useHunlian } from '@/store/hunlian'
import { useUser } from '@/store/user'
import { fetchOwnDetail, ownAccount } from './own'

interface Gate {
  key: string
  texts: { none: string; inReview: string; rejected: string }
  /** How long a text stands before the page that helps is opened. */
  delay: number
  /** A certification that is known already spares the question. */
  trustsStore?: boolean
  asksLegacy?: boolean
  /** Closed, too, for who has withdrawn their certification. */
  needsCertified?: boolean
}

const member: Gate = {
  key: 'gotoarticle',
  texts: {
    none: '已单身认证会员才能操作！',
    inReview: '单身认证审核中，通过之后才能查看！',
    rejected: '单身认证被拒绝，请重试！',
  },
  delay: 1000,
  trustsStore: true,
}
const activity: Gate = {
  key: 'gotoart_tab3',
  texts: {
    none: '单身认证通过后才有权限查看,请先单身认证',
    inReview: '单身认证审核中！请耐心等待，审核通过才能查看详情',
    rejected: '单身认证被拒绝，请查看原因并重试',
  },
  delay: 600,
  needsCertified: true,
}
const gates = {
  member,
  activity,
  searchResult: { ...member, asksLegacy: true },
  author: { ...member, asksLegacy: true, texts: { ...member.texts, none: '已单身认证才能操作！' } },
  publish: {
    ...activity,
    asksLegacy: true,
    texts: {
      ...activity.texts,
      none: '单身认证通过后才有权限发布动态,请先单身认证',
      inReview: '单身认证审核中！请耐心等待，审核通过才能发布动态',
    },
  },
} satisfies Record<string, Gate>

/** Says why, and leads on once that has been read. */
async function sendOn(text: string, delay: number, path: PagePath, query?: { status: number }) {
  toast(text)
  await pause(delay)
  await openPage(path, query)
}

export const sendToLogin = (text: string, delay: number) => sendOn(text, delay, loginPage)

async function certificationFor({ trustsStore, asksLegacy }: Gate): Promise<Certification> {
  if (trustsStore && useHunlian().states === Certification.certified) return Certification.certified
  return during('执行中......', async () => {
    const status = asksLegacy
      ? (await accepted(queryLegacyDetail())).userDetailInfo.authentication_status
      : (await answered(fetchOwnDetail())).tsUserDetailD.authenticationStatus
    return Number(status) as Certification
  })
}

/** Gives a function that runs what only certified members may do, and shows everybody else their way there. */
export function gateOf(name: keyof typeof gates) {
  const gate: Gate = gates[name]
  const { key, texts, delay } = gate
  return (pass: () => unknown) =>
    $fd.hold(key, async () => {
      if (!useUser().token) return sendToLogin('请先登录！', gate.trustsStore ? 100 : delay)
      const status = await certificationFor(gate)
      if (status === Certification.inReview) return toast(texts.inReview)
      if (status === Certification.rejected)
        return sendOn(texts.rejected, delay, '/pages/hunlian/shenghe2/shenghe2', { status })
      if (status === Certification.none || (gate.needsCertified && status !== Certification.certified))
        return sendOn(texts.none, delay, '/pages/hunlian/dsrz/dsrz')
      return pass()
    })
}

export const openMember = (userid: string) => openPage('/pages/hunlian/xiangqinart/xiangqinart', { userid })

/** Whether the user may follow somebody, or stop following them. If not, they have been told why. */
export async function mayFollow({ refusesMarried = true } = {}) {
  const { states, nickname, status_status } = await during('执行中...', ownAccount())
  if (!useUser().token) {
    toast('请先登录！')
    await openPage(loginPage)
  } else if (states !== Certification.certified) toast('会员单身认证通过之后才能操作！')
  else if (!nickname) {
    const text = '您还没有完善个人资料，无法关注别人哦！是否前往完善婚恋个人资料？'
    if (await ask({ title: '温馨提示', text })) await openPage('/pages/hunlian/wdzl/wdzl')
  } else if (refusesMarried && status_status === Friendship.married) toast('抱歉！您是已婚用户，无法关注他人!')
  else return true
  return false
}
