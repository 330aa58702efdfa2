import { lib } from './common/lib'
import { storeServers } from './common/servers'
import { fetchRoutes, openPage, storage, topPage } from './kit'
import { restoreLogin } from './session/login'
import { useUser } from './store/user'

const lockPage = '/pages/user/zhiwen/zhiwen'

/** What the app does once at each start, beside showing its first page. */
export function launch() {
  storeServers()
  restoreLogin()
  // The device's name towards the message centre. It outlives every login.
  if (!storage.get('cid')?.trim()) storage.set('cid', crypto.randomUUID?.() ?? Math.random().toString(36).slice(2))
  storage.set('uuid', storage.get('cid'))

  const user = useUser()
  setTimeout(async () => {
    await user.initLogin()
    const { useIm } = await import('./store/im')
    useIm().keepAcknowledging()
  }, 2000)
  lib.NetWork.On(() => void user.initLogin())
  // Only an installed app may hold its orientation; a browser tab refuses.
  void (screen.orientation as { lock?: (to: string) => Promise<void> } | undefined)?.lock?.('portrait-primary').catch(() => undefined)

  void fetchRoutes()
}

/** The fingerprint lock lies over whatever page the app starts with. */
export function lockIfWanted() {
  if (storage.get('switchs') && storage.get('token') && topPage.value?.path !== lockPage) void openPage(lockPage)
}
