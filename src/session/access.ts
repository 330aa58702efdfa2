import { openPage, toast, type PagePath } from '@/kit'
import { queryBinding } from '@/services/membership'
import { useUser } from '@/store/user'

export const loginPage = '/pages/user/login/login'

/** A toast that stays long enough for a sentence of a service. */
export const showToast = (text?: string) => toast(text || '暂无信息反馈!', { ms: 4000 })

/** Runs what needs a login, or opens the login page. */
export function checkAuth(run: () => unknown) {
  if (useUser().token) return run()
  toast('请先登录')
  return openPage(loginPage)
}

/** Opens a page that belongs to the user, or the login page first. */
export const openOwn = (path: PagePath) => openPage(useUser().token ? path : loginPage)

/** Whether the account is bound to an ID number and a member: the answer's code tells. */
export const isRealName = async () => Number((await queryBinding()).code)
