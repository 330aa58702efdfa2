import { CallError, dataOf, orNothing } from '@/common/http'
import { askedHere, storage } from '@/kit'
import { queryOwnDetail, syncUser, type Certification, type Friendship, type UserDetail } from '@/services/dating'
import { useHunlian } from '@/store/hunlian'
import { useUser } from '@/store/user'
import { avatarOf } from './people'

let registration: Promise<unknown> | undefined
/** Before their first visit the dating service knows nothing of the user. */
export function register() {
  const reply = orNothing(syncUser())
  registration = reply.finally(() => (registration = undefined))
  return reply
}

/** Nobody waits for the registration unless there is nothing without it. Another page may have asked for that. */
async function queryProfile() {
  const registering = registration
  const reply = await queryOwnDetail()
  if (!registering || reply.data?.tsUserDetailD) return reply
  await askedHere(registering)
  return queryOwnDetail()
}

let asked = 0
let latest: { question: number; detail: UserDetail } | undefined

/** Asks for the user's dating detail and puts it into the store. A failure is thrown without a word. */
export async function fetchOwnDetail() {
  const question = ++asked
  const hunlian = useHunlian()
  hunlian.phone = storage.get('phone') ?? ''
  const wx = (hunlian.wx = storage.get('wx') ?? '')
  const detail = await dataOf(queryProfile())
  const profile = detail?.tsUserDetailD
  if (!profile) throw new CallError('failed')
  // An earlier answer that arrives last knows nothing of what has changed meanwhile.
  if (latest && question < latest.question) return latest.detail
  latest = { question, detail }
  if (profile.userId) hunlian.userid = profile.userId
  if (profile.idCard) hunlian.keepIdCard(String(profile.idCard))
  if (profile.nickname) hunlian.nickname = profile.nickname
  // The user may have changed it since.
  if (profile.wxNo != null && hunlian.wx === wx) hunlian.keepWx(String(profile.wxNo))
  hunlian.avatarurl = avatarOf({ headImg: profile.headImg, sex: hunlian.sex || null })
  hunlian.states = Number(profile.authenticationStatus) as Certification
  hunlian.status_status = Number(profile.makingFriendsStatus) as Friendship
  hunlian.showNameFlag = Number(profile.showNameFlag)
  return detail
}

/** The store once it is filled: the dating home does that, but slowly perhaps, and a reload on another page empties it. */
export async function ownAccount() {
  const hunlian = useHunlian()
  const isUnknown = hunlian.states === '' || hunlian.status_status === ''
  if (isUnknown && useUser().token) await fetchOwnDetail()
  return hunlian
}
