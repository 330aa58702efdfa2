import { accepted, CallError, networkText, type Reply } from '@/common/http'
import { pause } from '@/common/pause'
import { isSame } from '@/common/texts'
import { pagesOfCover, storage, toast, type OpenPage } from '@/kit'
import type { LoginResult } from '@/services/sso'
import { endLogin, finishLogin, logout, ownerOfPages } from '@/session/login'
import { awardPoints } from '@/session/points'

/** What the pages that let a person in say when no answer comes. A service that has words of its own is heard. */
export const noAnswer = { failure: ({ msg }: CallError) => msg || '请求失败,请检查您的网络是否正常' }

interface Entrance {
  /** The number that was typed, where one was. */
  phone?: string
  text?: string
  /** What earns the user points by coming in. */
  award?: string
}

/** Logs in, if the user still waits for it, and leads the given way from there; or back to the pages that a login was missing for. */
export async function enter(
  page: OpenPage,
  result: LoginResult | null | undefined,
  way: Parameters<OpenPage['leave']>[1],
  { award, ...words }: Entrance = {},
) {
  if (!page.isOnTop()) return
  // Some call it a success and give no login.
  if (!result?.token || !result.user) throw new CallError('refused')
  const last = ownerOfPages()
  const isBack = isSame(result.user.id, last)
  // Below this page, or on the browser's way forward, lies another login: whoever comes in over it meets nothing of it.
  if (last && !isBack) await logout(page)
  finishLogin(result, words)
  if (award) void awardPoints(award)
  if (page.cover) way = isBack ? { pages: pagesOfCover(page) } : { tab: '/pages/tabbar/tabbar0' }
  await page.leave('', way)
}

/** A changed password or phone number ends the login here as it does at the service. */
export async function changeLogin(page: OpenPage, change: Promise<Reply>, next: () => unknown) {
  const token = storage.get('token')
  await accepted(change, { failure: networkText })
  // Another login that has begun meanwhile goes on.
  if (token !== storage.get('token')) return page.leave('修改成功!')
  await endLogin(page)
  toast('修改成功!请重新登录')
  await pause(1000)
  await next()
}
