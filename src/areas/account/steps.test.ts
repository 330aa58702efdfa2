/*
 * Lets the stored token change while changeLogin still waits for its answer, and expects the newer
 * one to survive.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { storage, type OpenPage } from '@/kit'
import { changeLogin } from './steps'

test('a late answer to a password change leaves the login alone that has come since', async () => {
  setActivePinia(createPinia())
  storage.set('token', 'old')
  const leave = vi.fn()
  const answer = new Promise<never>(resolve => setTimeout(resolve, 10, { isOk: true }))
  const change = changeLogin({ leave } as unknown as OpenPage, answer, () => {})
  // By now changeLogin has read 'old', because an async function runs up to its first await when
  // called.
  storage.set('token', 'new')
  await change
  expect(storage.get('token')).toBe('new')
  expect(leave).toHaveBeenCalled()
})
