import { loginGuard } from './common/http'
import { pause } from './common/pause'
import { storeServers } from './common/servers'
import { storage } from './kit'
import type { PageLock } from './kit/lock'
import { renewCode } from './kit/sources'
import { useUser } from './store/user'

export const fingerprintLock: PageLock = {
  path: '/pages/user/zhiwen/zhiwen',
  holds: () => !!storage.get('switchs') && !useUser().zhiwen,
}

let renewal: Promise<unknown> | undefined
/** This start goes on without the code that the browser keeps cut off or empty. The next one then has it. */
const renewForNextStart = () => (renewal ??= renewCode())

type LateCode = typeof import('./settleIn')
async function fetchLateCode(): Promise<LateCode> {
  const code: Partial<LateCode> | undefined = await import('./settleIn').catch(() => undefined)
  if (code?.settleIn) return code as LateCode
  // It came, but empty.
  if (code) void renewForNextStart()
  await pause(10_000)
  return fetchLateCode()
}

let settling: Promise<LateCode> | undefined
/** What follows once the first page is there. Its code comes as soon as the network lets it. */
export const settle = () =>
  (settling ??= fetchLateCode().then(code => {
    code.settleIn()
    return code
  }))

/** What must be there before the first page. */
export async function launch() {
  console.debug('app启动成功')
  addEventListener('vite:preloadError', ({ payload }) => payload instanceof SyntaxError && renewForNextStart())
  storeServers()
  useUser().restoreLogin()
  loginGuard.onExpired = () => {
    const token = storage.get('token')
    void settle().then(({ endExpired }) => endExpired(token))
  }
  addEventListener('storage', event => void settle().then(({ followOthers }) => followOthers(event)))
  // The phone's name towards the message centre. It outlives every login.
  if (!storage.get('cid')?.trim()) storage.set('cid', crypto.randomUUID?.() ?? Math.random().toString(36).slice(2))
  storage.set('uuid', storage.get('cid'))
  // Nothing of somebody whose login has ended may show.
  if (storage.get('loginEnded')) await Promise.race([settle(), pause(10_000)])
}
