import { isGiven } from '@/common/texts'
import { dropDrafts, forgetPages, storage, toast, type OpenPage } from '@/kit'
import type { LoginResult } from '@/services/sso'
import { useHunlian } from '@/store/hunlian'
import { defaultAvatar, useUser } from '@/store/user'

/** What every successful login leaves behind. The socket opens last, as it reads the stored token. */
export function finishLogin({ token, user: record }: LoginResult, { phone = record.phone, text = '登录成功!' } = {}) {
  const user = useUser()
  const avatar = isGiven(record.avatar) ? record.avatar : defaultAvatar
  storage.set('user', record)
  storage.set('phone', phone)
  storage.set('token', token)
  storage.set('userId', record.id)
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

/** Puts a stored login back into the store, so that every page finds the user logged in. */
export function restoreLogin() {
  const token = storage.get('token')
  if (!token) return
  const user = useUser()
  Object.assign(user, {
    token,
    islogin: true,
    phone: storage.get('phone') ?? '',
    avatarurl: storage.get('avatar') || user.avatarurl,
    nickname: storage.get('nickname') ?? '',
    usermsg: storage.get('usermsg') ?? {},
  })
}

/**
 * Every way out ends here: the next person on this phone meets nothing of the last one.
 * All pages end with the login, but for the one that names itself and leads on from there.
 */
export async function logout(page?: OpenPage) {
  useUser().clearUserMsg()
  useHunlian().clearUserMsg()
  dropDrafts()
  void forgetPages(page)
  // Comes last: without a stored token the socket doesn't connect again.
  const { useIm } = await import('@/store/im')
  useIm().closeSocket()
}
