/*
 * Two composables for the dating home. The first starts `enter` when a token is known, at once or
 * after a login: it registers the user, starts loading their detail, then asks the service whether
 * they must certify again. The `ds_status` event ends that question and loads the detail anew. The
 * second keeps the unread mark apart from this.
 */
import { ref, shallowRef, watch } from 'vue'
import { orNothing } from '@/common/http'
import { ask, openPage, runFor, usePage, withdrawQuestions } from '@/kit'
import { checkUserInfo, type UserDetail } from '@/services/dating'
import { queryUnreadDatingCount } from '@/services/messages'
import { useUser } from '@/store/user'
import { ds_status } from '../events'
import { fetchOwnDetail, register } from '../own'

/** Registers the user with the dating service, and keeps their detail. */
export function useOwnDetail() {
  const page = usePage()
  const detail = shallowRef<UserDetail>()
  /** There is no detail to show, for want of an answer. */
  const hasFailed = ref(false)

  async function refreshDetail() {
    hasFailed.value = false
    // Without an answer the detail shown so far stays; without a token it is cleared.
    detail.value = useUser().token ? ((await orNothing(fetchOwnDetail())) ?? detail.value) : undefined
    // The token is read again, as it may have gone during the wait.
    hasFailed.value = !!useUser().token && !detail.value
  }

  let hasCertified = false
  async function askToCertifyAgain() {
    const text = '【交友功能已升级更新，请重新提交认证资料】，重新填写工作单位、上传个人照片、头像等'
    if (await ask({ title: '温馨提示', text })) await openPage('/pages/hunlian/dsrz/dsrz')
    else if (!hasCertified) page.back()
  }

  async function enter() {
    const registration = await register()
    // A refusal ends the visit here. A missing reply doesn't: the detail is still loaded, but the
    // check below is skipped.
    if (registration && !registration.isOk) return
    void refreshDetail()
    const check = registration && (await orNothing(checkUserInfo()))
    // The flag may have changed during the waits above.
    if (check?.code === '501' && !hasCertified) await askToCertifyAgain()
  }

  // Guests may log in from here.
  watch(
    () => !!useUser().token,
    isKnown => isKnown && void runFor(page, enter),
    { immediate: true },
  )
  ds_status.on(() => {
    // Set before the question is withdrawn, so that an `ask` ending without a yes doesn't send the
    // user back.
    hasCertified = true
    withdrawQuestions()
    return refreshDetail()
  })
  return { detail, hasFailed, refreshDetail }
}

export function useUnreadMark() {
  const hasUnread = ref(false)
  async function refreshUnread() {
    const reply = await orNothing(queryUnreadDatingCount())
    // No reply leaves the mark as it is; a refusal clears it.
    if (reply) hasUnread.value = reply.isOk && Number(reply.data) > 0
  }
  return { hasUnread, refreshUnread }
}
