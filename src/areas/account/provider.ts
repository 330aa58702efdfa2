import { ref } from 'vue'
import { orNothing } from '@/common/http'
import { ask, during, openPage, toast, type OpenPage } from '@/kit'
import { loginWithProvider } from '@/kit/provider'
import { bindWechatToAccount, checkWechatBinding } from '@/services/membership'
import { enter } from './steps'

/** The tapped control names its provider: `data-logintype="weixin"`. */
const providerOf = ({ currentTarget }: Event) => (currentTarget as HTMLElement | null)?.dataset.logintype

/** The outside account, and what the service knows of it. */
async function askProvider(provider?: string) {
  const login = await orNothing(loginWithProvider(provider))
  const uid = login?.userInfo.unionId
  return uid ? { uid, answer: await orNothing(checkWechatBinding(uid, login.proof)) } : undefined
}

/** Logs in with an outside account; one that opens no account yet is led to the binding. */
export async function logInByProvider(page: OpenPage, tap: Event, from?: string) {
  const { uid, answer } = (await during('登录中...', askProvider(providerOf(tap)))) ?? {}
  if (!answer) return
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
    const answer = await during('绑定中...', orNothing(bindWechatToAccount(login.userInfo)))
    if (!answer?.isOk) return
    toast('绑定成功', { success: true })
    vxbd.value = true
  }

  return { vx, vxbd }
}
