import { ref } from 'vue'
import { orNothing } from '@/common/http'
import { ask, hideLoading, openPage, showLoading, toast, type OpenPage } from '@/kit'
import { loginWithProvider } from '@/kit/provider'
import { bindWechatToAccount, checkWechatBinding } from '@/services/membership'
import { enter } from './steps'

/** The tapped control names its provider: `data-logintype="weixin"`. */
const providerOf = ({ currentTarget }: Event) => (currentTarget as HTMLElement | null)?.dataset.logintype

/** Logs in with an outside account; one that opens no account yet is led to the binding. */
export async function logInByProvider(page: OpenPage, tap: Event, from?: string) {
  showLoading('登录中...')
  const login = await orNothing(loginWithProvider(providerOf(tap)))
  const uid = login?.userInfo.unionId
  const answer = uid && (await orNothing(checkWechatBinding(uid, login.proof)))
  hideLoading()
  if (!answer || !page.isOnTop()) return
  if (answer.data?.result === 'true') return enter(page, answer.data, from === 'zhuxi' ? { pages: 2, wait: 0 } : {})
  toast('请先绑定用户数据')
  await openPage('/pages/user/bangding/bangding', { uid })
}

/** Ties an outside account to the one that is logged in. */
export function useProviderBinding() {
  const vxbd = ref(false)

  async function vx(tap: Event) {
    if (vxbd.value) return toast('您已绑定微信号')
    // An event forgets its control once it has been handled.
    const provider = providerOf(tap)
    if (!(await ask({ title: '提示', text: '您确定要绑定微信号码?' }))) return
    const login = await orNothing(loginWithProvider(provider))
    if (!login?.userInfo.unionId) return
    showLoading('绑定中...')
    const answer = await orNothing(bindWechatToAccount(login.userInfo))
    hideLoading()
    if (!answer?.isOk) return
    toast('绑定成功', { success: true })
    vxbd.value = true
  }

  return { vx, vxbd }
}
