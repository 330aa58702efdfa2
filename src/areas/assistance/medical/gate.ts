import { networkText, orNothing } from '@/common/http'
import { ask, during, openPage, storage, tellUser, toast, type PagePath } from '@/kit'
import { MemberStatus, smcx } from '@/services/membership'
import { loginPage } from '@/session/access'
import { admits, realNamePage, showRefusal, type WaysIn } from '@/session/memberGate'

const wantsTo = (text: string, title = '温馨提示') => ask({ title, text, confirmText: '立即前往' })

export async function offer(title: string, text: string, path: PagePath) {
  if (await wantsTo(text, title)) await openPage(path)
}

const waysIn: WaysIn = {
  refused: async answer =>
    (await wantsTo('您的入会审核没有通过，无法使用大病，是否查看入会被拒原因？')) && showRefusal(answer),
  underReview: () => tellUser('入会申请审核中，请耐心等待，通过之后就可以执行本操作了！'),
  unverified({ status }) {
    const text =
      status === MemberStatus.left ? '您还不是会员，无法执行本操作，是否立即前往入会？' : '会员才能执行本操作，'
    return offer('温馨提示', text, realNamePage)
  },
  unknown: () => toast(networkText),
}

/**
 * Runs an action of the medical home with the member's ID number. Money hangs on it, so the membership is asked for
 * each time, whatever the phone remembers.
 */
export async function asMember(run: (cardNo: string) => Promise<unknown>) {
  if (!storage.get('token')) return offer('友情提示', '您还没有登录,请点击下方按钮前往登录！', loginPage)
  const reply = await during(undefined, orNothing(smcx()))
  const answer = reply && (reply.data ?? { status: '' })
  if (answer && admits(answer, waysIn)) await run(answer.cardNo ?? '')
}
