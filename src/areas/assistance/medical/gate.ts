import { networkText, orNothing } from '@/common/http'
import { ask, during, openPage, storage, tellUser, toast, type PagePath, type Query } from '@/kit'
import { MemberStatus, smcx } from '@/services/membership'
import { loginPage } from '@/session/access'
import { standingOf } from '@/session/memberGate'

export const realNamePage = '/pages/user/vip_one/vip_one'

export async function offer(title: string, text: string, path: PagePath, query?: Partial<Query>) {
  if (await ask({ title, text, confirmText: '立即前往' })) await openPage(path, query)
}

/**
 * Runs an action of the medical home with the member's ID number. Money hangs on it, so the membership is asked for
 * each time, whatever the phone remembers; anyone else is told why not.
 */
export async function asMember(run: (cardNo: string) => Promise<unknown>) {
  if (!storage.get('token')) return offer('友情提示', '您还没有登录,请点击下方按钮前往登录！', loginPage)
  const reply = await during(undefined, orNothing(smcx()))
  if (!reply) return
  const member = reply.data ?? {}
  switch (standingOf(member)) {
    case 'member':
      return run(member.cardNo ?? '')
    case 'refused':
      return offer(
        '温馨提示',
        '您的入会审核没有通过，无法使用大病，是否查看入会被拒原因？',
        '/pages/form/ruhui_status/ruhui_status',
        {
          status: 'two',
          resmsg: member.applyResultInfo,
        },
      )
    case 'underReview':
      return tellUser('入会申请审核中，请耐心等待，通过之后就可以执行本操作了！')
    case 'unverified': {
      const hasLeft = member.status === MemberStatus.left
      const text = hasLeft ? '您还不是会员，无法执行本操作，是否立即前往入会？' : '会员才能执行本操作，'
      return offer('温馨提示', text, realNamePage)
    }
    default:
      return toast(networkText)
  }
}
