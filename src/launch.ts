import { getTokenStorage, loginGuard } from './common/http'
import { lib } from './common/lib'
import { storeServers } from './common/servers'
import { dropDrafts, storage, switchTab, toast } from './kit'
import { holdOrientation } from './kit/orientation'
import type { PageLock } from './kit/pages'
import { logout, restoreLogin } from './session/login'
import { useUser } from './store/user'

export const fingerprintLock: PageLock = {
  path: '/pages/user/zhiwen/zhiwen',
  holds: () => !!storage.get('switchs') && !useUser().zhiwen,
}

/** What must be there before the first page. */
export function launch() {
  console.debug('app启动成功')
  storeServers()
  restoreLogin()
  loginGuard.onExpired = () => {
    void logout()
    toast('登录已失效，请重新登录')
  }
  // The phone's name towards the message centre. It outlives every login.
  if (!storage.get('cid')?.trim()) storage.set('cid', crypto.randomUUID?.() ?? Math.random().toString(36).slice(2))
  storage.set('uuid', storage.get('cid'))
}

/** What follows once the first page is there. */
export function settleIn() {
  const user = useUser()
  // The windows of a browser share one login: with another person in it, what this one shows is nobody's.
  async function startOver() {
    dropDrafts()
    await switchTab('/pages/tabbar/tabbar0')
    location.reload()
  }
  addEventListener('storage', ({ key }) => key === 'userId' && startOver())
  // A window that the browser had put away for its back button has heard nothing meanwhile.
  addEventListener('pageshow', ({ persisted }) => persisted && user.token !== getTokenStorage() && startOver())

  const connect = async () => {
    try {
      await user.initLogin()
      const { useIm } = await import('./store/im')
      useIm().keepAcknowledging()
    } catch {
      // Its code did not come through the network.
      setTimeout(connect, 10_000)
    }
  }
  setTimeout(connect, 2000)
  lib.NetWork.On(() => void user.initLogin())
  holdOrientation('portrait')
  // Keeps the shell and the tabs on the phone. A new version is fetched behind the scenes and taken at the next start.
  if (import.meta.env.PROD)
    setTimeout(() => void navigator.serviceWorker?.register('/sw.js').catch(() => undefined), 5000)
}
