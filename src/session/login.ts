import { defaultAvatars } from '@/common/avatars'
import { loginGuard } from '@/common/http'
import { isGiven, unsentQuestion } from '@/common/texts'
import {
  ask,
  coverPages,
  dropDrafts,
  forgetPages,
  hasDrafts,
  pagesOfCover,
  storage,
  toast,
  topPage,
  type OpenPage,
} from '@/kit'
import type { LoginResult, UserRecord } from '@/services/sso'
import { isMe, ownId } from '@/services/whoIsHere'
import { useHunlian } from '@/store/hunlian'
import { useUser } from '@/store/user'

/** A service has ended the login. What its person has left on the phone waits for their next one, and shows nowhere. */
export const awaitsLogin = () => storage.get('loginEnded') === true

/** Whose pages this window shows. Another window may have changed the login, or ended it, so that the phone knows nobody. */
export const ownerOfPages = () => useUser().usermsg.id ?? ownId()

let isCovering = false
/** The login page lies over all that is open, or is about to. */
export const isCovered = () => isCovering || !!topPage.value?.cover

async function mayEnd(page?: OpenPage): Promise<boolean> {
  for (const mayLeave of page?.guards ?? []) if (!(await mayLeave())) return false
  return !page || mayEnd(page.under)
}
/**
 * The way back from the login page ends all that it covers: each page is asked as if it were left itself. After a reload
 * none of them is there yet, but for what was typed.
 */
function mayEndCovered() {
  const under = topPage.value?.under
  return under || !hasDrafts() ? mayEnd(under) : ask(unsentQuestion)
}

export const guardCovered = (page?: OpenPage) =>
  void (page?.cover && page.cover === page.depth && page.guards.add(mayEndCovered))

/** Lays the login page over all that is open. It goes on from there once the same person is back. */
export async function renewLogin() {
  if (isCovering) return
  isCovering = true
  const ended = useUser().token
  const isThere = await coverPages('/pages/user/login/login').finally(() => (isCovering = false))
  if (!isThere) return
  guardCovered(topPage.value)
  const token = storage.get('token')
  // Another window may have been quicker.
  if (token && token !== ended) return resumeLogin()
  loginGuard.earlierToken = token ?? useUser().token
  storage.set('loginEnded', true)
  storage.remove('token')
  toast('登录已失效，请重新登录', { anywhere: true })
}

/** What a new record of the same person lacks, the app has learnt since their last login. */
function joined(known: UserRecord | undefined, latest: UserRecord): UserRecord {
  const told = Object.entries(latest).filter(([, value]) => value !== null && value !== '')
  return { ...latest, ...known, ...Object.fromEntries(told) }
}

/** What every successful login leaves behind. The socket opens last, as it reads the stored token. */
export function finishLogin({ token, user: latest }: LoginResult, { phone = latest.phone, text = '登录成功!' } = {}) {
  const user = useUser()
  const isBack = isMe(latest.id)
  const record = isBack ? joined(storage.get('user'), latest) : latest
  const avatar = isGiven(record.avatar) ? record.avatar : defaultAvatars.own
  storage.set('user', record)
  storage.set('phone', phone)
  // Before the token, as other windows must know first whose it is. They start anew at any change.
  if (!isBack) storage.set('userId', record.id)
  storage.remove('loginEnded')
  storage.set('token', token)
  storage.set('idCard', record.idCard)
  storage.set('usermsg', record)
  storage.set('avatar', avatar)
  Object.assign(user, { token, islogin: true, phone, usermsg: record, avatarurl: avatar })
  useHunlian().avatarurl = avatar
  if (isGiven(record.nickName)) {
    storage.set('nickname', record.nickName)
    user.nickname = record.nickName
  }
  toast(text, { success: true })
  void user.initLogin()
}

/** Goes on with the login that another window has got for the same person. */
export function resumeLogin() {
  const user = useUser()
  loginGuard.earlierToken = user.token
  user.restoreLogin()
  void user.initLogin()
  const page = topPage.value
  if (page?.cover) void page.leave('', { wait: 0, pages: pagesOfCover(page) })
}

/**
 * Every way out ends here: the next person on this phone meets nothing of the last one.
 * All pages end with the login, but for the one that names itself and leads on from there.
 */
export async function logout(page?: OpenPage) {
  loginGuard.earlierToken = ''
  useUser().clearUserMsg()
  useHunlian().clearUserMsg()
  dropDrafts()
  void forgetPages(page)
  // Comes last: without a stored token the socket doesn't connect again. Where its code can't be had there is none.
  const im = await import('@/store/im').catch(() => undefined)
  im?.useIm().closeSocket()
}

/** The service has ended the login with its password or number. Other windows wait for the same person to come back. */
export function endLogin(page: OpenPage) {
  storage.set('loginEnded', true)
  return logout(page)
}
