/*
 * Runs the store against a localStorage that throws on writing, and against none at all.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { storage } from './storage'

afterEach(() => vi.unstubAllGlobals())

test.each([
  [
    'is full',
    {
      getItem: () => '"old"',
      setItem: () => {
        throw new DOMException('', 'QuotaExceededError')
      },
      removeItem: () => {},
    },
  ],
  ['may keep nothing', undefined],
])('a browser that %s still runs the app', (_, localStorage) => {
  vi.stubGlobal('localStorage', localStorage)
  expect(storage.set('token', 'new')).toBe(false)
  expect(storage.get('token')).toBe('new')
  storage.remove('token')
  // The full store still gives "old" here, so only "new" is ruled out.
  expect(storage.get('token')).not.toBe('new')
})
