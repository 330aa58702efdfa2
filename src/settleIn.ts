import { watch } from 'vue'
import { getTokenStorage } from './common/http'
import { lib } from './common/networkWatch'
import { isSame } from './common/texts'
import { dropDrafts, pastLock, renewTabs, storage, switchTab, topPage } from './kit'
import { presentEntry } from './kit/history'
import { holdOrientation } from './kit/orientation'
import { loginOwner } from './services/whoIsHere'
import { awaitsLogin, guardCovered, isCovered, logout, renewLogin, resumeLogin } from './session/login'
import { useUser } from './store/user'

/** A service no longer knows the login of this token. */
export function endExpired(token?: string) {
  // Another may have begun meanwhile, and the lock can be left by a logout too.
  pastLock(() => token === storage.get('token') && renewLogin())
}

/** A reload of the login page goes on waiting for its person. Any other start, and any other way from there, forgets them. */
function forgetWhoStaysAway() {
  if (awaitsLogin() && !useUser().token && !presentEntry()?.cover) void logout()
  watch(topPage, (page, last) => last?.cover && !page?.cover && !getTokenStorage() && logout(), { flush: 'sync' })
  watch(topPage, guardCovered, { immediate: true })
}

let isStartingOver = false
/** With another person in it, what this window shows is nobody's. */
async function startOver() {
  isStartingOver = true
  dropDrafts()
  await switchTab('/pages/tabbar/tabbar0')
  location.reload()
}
/** In another window the login has ended, or the same person has logged in again. */
function followLogin() {
  if (isStartingOver || useUser().token === getTokenStorage()) return
  // The mark goes with all else where the login was ended. But without a token nobody has come back.
  if (awaitsLogin() || !getTokenStorage()) void renewLogin()
  else resumeLogin()
}
function followUser() {
  const id = loginOwner()
  // Under the login page all waits for the person who has opened it.
  if (id === undefined ? !isCovered() : !isSame(id, useUser().usermsg.id)) void startOver()
}
/** The windows of a browser share one login. */
export function followOthers({ key, newValue }: StorageEvent) {
  if (key === 'loginEnded' && newValue && useUser().token) void renewLogin()
  if (key === 'userId') followUser()
  if (key === 'token') followLogin()
}
/** A window that the browser had put away for its back button has heard nothing meanwhile. */
function catchUpOnReturn() {
  let owner: unknown
  addEventListener('pagehide', () => (owner = loginOwner()))
  addEventListener('pageshow', ({ persisted }) => {
    if (persisted) void (owner === loginOwner() ? followLogin() : startOver())
  })
}

async function connect() {
  try {
    await useUser().initLogin()
    const { useIm } = await import('./store/im')
    useIm().keepAcknowledging()
  } catch {
    // Its code did not come through the network.
    setTimeout(connect, 10_000)
  }
}

/** Coming back after hours counts as opening the app's tabs: yesterday's are of no use. */
function renewOldTabs() {
  const hour = 3_600_000
  let lastSeen = Date.now()
  document.addEventListener('visibilitychange', () => {
    if (!document.hidden && Date.now() - lastSeen > hour) void renewTabs()
    lastSeen = Date.now()
  })
}

export function settleIn() {
  forgetWhoStaysAway()
  catchUpOnReturn()
  renewOldTabs()
  setTimeout(connect, 1000)
  lib.NetWork.On(() => void useUser().initLogin())
  holdOrientation('portrait')
  // Keeps the shell and the tabs on the phone. A new version is fetched behind the scenes and taken at the next start.
  if (import.meta.env.PROD)
    setTimeout(() => void navigator.serviceWorker?.register('/sw.js').catch(() => undefined), 4000)
}
