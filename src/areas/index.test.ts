/*
 * Compares sorted addresses of routes and page files, so a missing, surplus or doubly declared
 * path fails.
 */
import { expect, test } from 'vitest'
import { areas, views } from '.'

test('every declared route has its page, and every page its route', () => {
  const declared = Object.values(areas).flatMap(routes => routes.map(({ path }) => path))
  expect(Object.keys(views).sort()).toEqual(declared.sort())
})
