/*
 * Checks that a membership answer resolves while the token stays, but rejects once the token is
 * removed before it arrives.
 */
import { expect, test, vi } from 'vitest'
import { storage } from '@/kit'
import { smcx } from './membership'

test('a membership answer counts only for the login that asked', async () => {
  vi.stubGlobal('fetch', async () => new Response('{"code":0,"data":{"status":"7"}}'))
  storage.set('token', 'first')
  expect((await smcx()).data.status).toBe('7')
  const late = smcx()
  storage.remove('token')
  await expect(late).rejects.toThrow()
})
