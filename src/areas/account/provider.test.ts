/*
 * Takes one person through binding a WeChat account, logging out and logging in with it, using the
 * real services against a back-end in memory.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { openBackend } from '../../../backend/testing'
import { storage, type OpenPage } from '@/kit'
import { questions, shownToast } from '@/kit/feedback'
import { loginWithProvider } from '@/kit/provider'
import { checkWechatBinding } from '@/services/membership'
import { logout } from '@/session/login'
import { logInByProvider, useProviderBinding } from './provider'

vi.mock('@/store/im', () => ({ useIm: () => ({ openSocket() {}, closeSocket() {} }) }))

const tap = { currentTarget: { dataset: { logintype: 'weixin' } } } as unknown as Event

test('a bound WeChat account logs in after a logout, and its bare id does not', async () => {
  setActivePinia(createPinia())
  const { app, town } = openBackend()
  // Sends requests straight to the app, so no server has to listen.
  vi.stubGlobal('fetch', (url: string, init: RequestInit) => app.request(url, init))
  const person = town.byPhone('13800002046')!
  storage.set('token', town.logIn(person))

  const { vx } = useProviderBinding()
  // Not awaited yet, because the question it raises is answered only on the next line; awaiting
  // here would wait forever.
  const binding = vx(tap)
  questions.value[0]!.answer(true)
  await binding
  await vx(tap)
  expect(shownToast.value?.text).toBe('您已绑定微信号')
  await logout()

  const unionId = (await loginWithProvider('weixin'))!.userInfo.unionId!
  // Neither an empty proof nor the union id repeated as its own proof may reveal a binding.
  for (const proof of ['', unionId])
    expect((await checkWechatBinding(unionId, proof)).data).toEqual({ result: 'false' })

  const leave = vi.fn()
  await logInByProvider({ isOnTop: () => true, leave } as unknown as OpenPage, tap, 'zhuxi')
  // The stored id and phone show that the login found the same person.
  expect([storage.get('userId'), storage.get('phone')]).toEqual([person.id, person.phone])
  expect(leave).toHaveBeenCalledWith('', { pages: 2, wait: 0 })
})
