import { watch } from 'vue'
import { getTokenStorage, loginGuard } from './common/http'
import { lib } from './common/networkWatch'
import { storeServers } from './common/servers'
import { isSame } from './common/texts'
import { dropDrafts, pastLock, renewTabs, storage, switchTab, topPage } from './kit'
import { presentEntry } from './kit/history'
import { holdOrientation } from './kit/orientation'
import type { PageLock } from './kit/lock'
import { loginOwner } from './services/whoIsHere'
import { awaitsLogin, isCovered, logout, ownerOfPages, renewLogin, restoreLogin, resumeLogin } from './session/login'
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
    const token = storage.get('token')
    // The lock can be left by a logout too.
    pastLock(() => token === storage.get('token') && renewLogin())
  }
  // A reload of the login page goes on waiting for its person. Any other start, and any other way from there, forgets them.
  if (awaitsLogin() && !presentEntry()?.cover) void logout()
  watch(topPage, (page, last) => last?.cover && !page?.cover && !getTokenStorage() && logout(), { flush: 'sync' })
  // The phone's name towards the message centre. It outlives every login.
  if (!storage.get('cid')?.trim()) storage.set('cid', crypto.randomUUID?.() ?? Math.random().toString(36).slice(2))
  storage.set('uuid', storage.get('cid'))
}

/** What follows once the first page is there. */
export function settleIn() {
  const user = useUser()
  let isStartingOver = false
  // The windows of a browser share one login: with another person in it, what this one shows is nobody's.
  async function startOver() {
    isStartingOver = true
    dropDrafts()
    await switchTab('/pages/tabbar/tabbar0')
    location.reload()
  }
  /** In another window the login has ended, or the same person has logged in again. */
  function followLogin() {
    if (isStartingOver || user.token === getTokenStorage()) return
    if (awaitsLogin()) void renewLogin()
    else resumeLogin()
  }
  function followUser() {
    const id = loginOwner()
    // Under the login page all waits for the person who has opened it.
    if (id === undefined ? !isCovered() : !isSame(id, ownerOfPages())) void startOver()
  }
  addEventListener('storage', ({ key, newValue }) => {
    if (key === 'loginEnded' && newValue && user.token) void renewLogin()
    if (key === 'userId') followUser()
    if (key === 'token') followLogin()
  })
  // A window that the browser had put away for its back button has heard nothing meanwhile.
  let owner: unknown
  addEventListener('pagehide', () => (owner = loginOwner()))
  addEventListener('pageshow', ({ persisted }) => {
    if (persisted) void (owner === loginOwner() ? followLogin() : startOver())
  })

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

  let lastSeen = Date.now()
  document.addEventListener('visibilitychange', () => {
    // Coming back after hours counts as opening the app's tabs: yesterday's are of no use.
    if (!document.hidden && Date.now() - lastSeen > 3_600_000) void renewTabs()
    lastSeen = Date.now()
  })
  lib.NetWork.On(() => void user.initLogin())
  holdOrientation('portrait')
  // Keeps the shell and the tabs on the phone. A new version is fetched behind the scenes and taken at the next start.
  if (import.meta.env.PROD)
    setTimeout(() => void navigator.serviceWorker?.register('/sw.js').catch(() => undefined), 5000)
}
