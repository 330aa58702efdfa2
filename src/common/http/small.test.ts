/*
 * Runs the small client against a stubbed global `fetch`: one call that succeeds, then three ways
 * to fail, checked by the rejected error and by the toast the user sees. The stub is taken back
 * after each test, so no case inherits another's answer.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { shownCall, shownLoading, shownToast } from '@/kit/feedback'
import { smallClient } from './small'

afterEach(() => vi.unstubAllGlobals())

test('the small client sends JSON under an overlay without a mask, and gives the body whatever its code', async () => {
  const fetch = vi.fn(async (_url: string, _init: RequestInit) => Response.json({ code: 1 }))
  vi.stubGlobal('fetch', fetch)
  const call = smallClient.post('/a', { type: 'dabing', loading: '提交中', header: { token: '' } }, { id: 1 })
  // Checked before the await, as the overlay must be up while the call runs; the last line expects
  // it gone once the call has settled.
  expect(shownCall.value).toMatchObject({ text: '提交中', masks: false })
  expect(await call).toEqual({ code: 1 })
  expect(fetch.mock.calls[0][1]).toMatchObject({ body: '{"id":1}', headers: { 'content-type': 'application/json' } })
  expect(shownLoading.value).toBeUndefined()
})

test.for<[string, () => Promise<Response>]>([
  ['不能申请', async () => Response.json({ msg: '不能申请' }, { status: 403 })],
  ['网络开小差了，请检查您的网络状态', async () => new Response('<html>', { status: 502 })],
  ['请求失败,请检查网络', () => Promise.reject(new TypeError('offline'))],
])('it fails with the words %s', async ([text, answer]) => {
  vi.stubGlobal('fetch', answer)
  await expect(smallClient.get('/a')).rejects.toMatchObject({ name: 'CallError', isTold: true })
  expect(shownToast.value?.text).toBe(text)
})
