import { loginGuard } from './common/http'
import { storeServers } from './common/servers'
import { storage } from './kit'
import type { PageLock } from './kit/lock'
import { useUser } from './store/user'

export const fingerprintLock: PageLock = {
  path: '/pages/user/zhiwen/zhiwen',
  holds: () => !!storage.get('switchs') && !useUser().zhiwen,
}

let settling: Promise<void> | undefined
/** What follows once the first page is there. Nobody waits for its code. */
export const settle = () =>
  (settling ??= import('./settleIn').then(
    ({ settleIn }) => settleIn(),
    () => {
      settling = undefined
      setTimeout(settle, 10_000)
    },
  ))

/** What must be there before the first page. */
export async function launch() {
  console.debug('app启动成功')
  storeServers()
  useUser().restoreLogin()
  loginGuard.onExpired = () =>
    void import('./settleIn').then(
      ({ endExpired }) => endExpired(),
      () => {},
    )
  // The phone's name towards the message centre. It outlives every login.
  if (!storage.get('cid')?.trim()) storage.set('cid', crypto.randomUUID?.() ?? Math.random().toString(36).slice(2))
  storage.set('uuid', storage.get('cid'))
  // Nothing of somebody whose login has ended may show.
  if (storage.get('loginEnded')) await settle()
}
