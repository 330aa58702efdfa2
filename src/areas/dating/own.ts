import { CallError, dataOf, orNothing } from '@/common/http'
import { askedHere, storage } from '@/kit'
import { queryOwnDetail, syncUser, type Certification, type Friendship } from '@/services/dating'
import { useHunlian } from '@/store/hunlian'
import { useUser } from '@/store/user'
import { avatarOf } from './people'

let registration: Promise<unknown> = Promise.resolve()
/** Before their first visit the dating service knows nothing of the user. */
export const register = () => (registration = orNothing(syncUser()))

/** Asks for the user's dating detail and puts it into the store. A failure is thrown without a word. */
export async function fetchOwnDetail() {
  // Another page may have asked for it.
  await askedHere(registration)
  const hunlian = useHunlian()
  hunlian.phone = storage.get('phone') ?? ''
  const wx = (hunlian.wx = storage.get('wx') ?? '')
  const detail = await dataOf(queryOwnDetail())
  const profile = detail?.tsUserDetailD
  if (!profile) throw new CallError('failed')
  if (profile.userId) hunlian.userid = profile.userId
  if (profile.idCard) hunlian.keepIdCard(profile.idCard)
  if (profile.nickname) hunlian.nickname = profile.nickname
  // The user may have changed it since.
  if (profile.wxNo != null && hunlian.wx === wx) hunlian.keepWx(profile.wxNo)
  hunlian.avatarurl = avatarOf({ headImg: profile.headImg, sex: hunlian.sex || null })
  hunlian.states = Number(profile.authenticationStatus) as Certification
  hunlian.status_status = Number(profile.makingFriendsStatus) as Friendship
  hunlian.showNameFlag = Number(profile.showNameFlag)
  return detail
}

/** The store once it is filled: the dating home does that, but slowly perhaps, and a reload on another page empties it. */
export async function ownAccount() {
  const hunlian = useHunlian()
  if (hunlian.states === '' && useUser().token) await fetchOwnDetail()
  return hunlian
}
