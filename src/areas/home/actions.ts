import { orNothing } from '@/common/http'
import { $fd } from '@/common/oneTap'
import { isGiven } from '@/common/texts'
import { ask, openPage, storage } from '@/kit'
import { queryNickname } from '@/services/sso'
import { loginPage } from '@/session/access'
import { memberGate, refreshMember } from '@/session/memberGate'
import { awardPoints } from '@/session/points'
import { useUser } from '@/store/user'

/** What the home tab does on a tap, or for somebody who is logged in. Its first picture doesn't wait for this code. */
export { menu_fn } from './menuGate'

export function openDating() {
  void $fd.hold('openhunlian', async () => {
    if (storage.get('token')) {
      if (await memberGate('hunlian')) await openPage('/pages/hunlian/footer-tabbar/footer-tabbar')
    } else if (await ask({ text: '登录后才能查看婚恋，是否前往登录？' })) await openPage(loginPage)
  })
}

export async function refreshNickname() {
  const user = useUser()
  const known = user.nickname
  const answer = await orNothing(queryNickname())
  const name = answer?.data?.nickName
  // A late answer may be older than a change.
  if (!answer?.isOk || !isGiven(name) || user.nickname !== known) return
  storage.set('nickname', name)
  user.nickname = name
}

export function welcomeBack({ isEarly = false }) {
  if (!storage.get('token')) return
  void refreshMember()
  if (!isEarly) void awardPoints('DLCF00001')
}
