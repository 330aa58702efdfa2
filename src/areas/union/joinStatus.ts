import { tellFailure } from '@/common/http'
import { hideLoading, openPage, showLoading, storage, tellUser, toast, topPage } from '@/kit'
import { smcx, type MembershipStatus } from '@/services/membership'
import { loginPage } from '@/session/access'
import { keepMember, standingOf } from '@/session/memberGate'

export const joinState = '/pages/form/ruhui_status/ruhui_status'
const sayFailed = () => toast('网络开小差了，请检查您的网络状态！')

/**
 * Asks who wants one of the union's services. Resolves with the answer for a member; anyone else is taken at once
 * to what comes next: the login, the real-name check, or the state of the application.
 */
export async function findMember({ withIdentity = false } = {}): Promise<MembershipStatus | undefined> {
  if (!storage.get('token')) {
    toast('请先登录!', { success: true })
    return void openPage(loginPage)
  }
  const page = topPage.value
  showLoading('执行中...')
  const answer = await smcx().catch(reason => void tellFailure(reason))
  if (!answer || page !== topPage.value) return undefined
  hideLoading()
  const data = answer.data ?? {}
  switch (standingOf(data)) {
    case 'member':
      return data
    case 'refused':
      return void openPage(joinState, {
        status: 'two',
        resmsg: data.applyResultInfo,
        // They fill in the next application.
        ...(withIdentity && { name: data.memName, sfz: data.cardNo }),
      })
    case 'underReview':
      return void openPage(joinState, { status: 'one' })
    case 'unverified':
      return void openPage('/pages/user/vip_one/vip_one')
    default:
      sayFailed()
  }
}

/** The way into the union from its two descriptions. */
export async function join(options?: { withIdentity: boolean }) {
  const member = await findMember(options)
  if (!member) return
  if (String(member.status) === '0') return openPage(joinState, { status: 'three', applyId: member.applyId })
  const { cardNo, laborunName } = member
  if (await tellUser(`您已是会员,无需申请入会,所属工会为: ${laborunName}`)) keepMember({ status: '7', cardNo })
}
