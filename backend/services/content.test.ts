// @vitest-environment node
import { expect, test } from 'vitest'
import type { ContentDetail, ContentItem } from '../../src/services/content'
import { createBackend } from '../app'

/**
 * One backend serves all the tests in this file, so they share its town and contents.
 */
const { app, town } = createBackend()
const get = (path: string) => app.request(path)
const read = async (path: string) => (await get(path)).json()
const page = async (query: string): Promise<{ content: ContentItem[]; totalElements: number }> =>
  (await read(`/content/page?${query}`)).data

test('a channel pages through all its contents once, newest first', async () => {
  // Four full pages of 500 make up the 2000 contents, and the fifth shows that a page past the end
  // is empty instead of repeating rows.
  const pages = await Promise.all([1, 2, 3, 4, 5].map(number => page(`channelIds=9000&page=${number}&size=500`)))
  const rows = pages.flatMap(({ content }) => content)
  expect(pages.map(({ content }) => content.length)).toEqual([500, 500, 500, 500, 0])
  expect(new Set(rows.map(({ id }) => id)).size).toBe(2000)
  // Times are written year first with fixed widths, so sorting them as text also sorts them by
  // time.
  expect(rows.map(({ releaseTime }) => releaseTime)).toEqual(
    rows
      .map(({ releaseTime }) => releaseTime)
      .sort()
      .reverse(),
  )
})

// Type 175 keeps the banner channel alone, any other type leaves it out, and no type keeps both.
test('several channels come together, and banners only where they are asked for', async () => {
  const channelsOf = async (query: string) =>
    [...new Set((await page(`channelIds=3129,2744&size=100${query}`)).content.map(row => row.channelName))].sort()
  expect(await channelsOf('')).toEqual(['市总动态', '首页轮播'])
  expect(await channelsOf('&typeIds=175')).toEqual(['首页轮播'])
  expect(await channelsOf('&typeIds=283')).toEqual(['市总动态'])
})

test('both ids of a content open it, and its pictures and video are there', async () => {
  const [row] = (await page('channelIds=1892&size=1')).content
  const detail: ContentDetail = (await read(`/content/${row.id}`)).data
  // The list gives two ids for one content, and either must lead to the same detail.
  expect((await read(`/content/${row.contentExt.id}`)).data).toEqual(detail)
  expect(detail.title).toBe(row.title)
  // A brace followed by a word would be a placeholder that was never filled in.
  expect(detail.txt).not.toMatch(/\{\w+/)
  for (const path of [detail.iconUrl!, detail.attr!.videoSrc!.path]) expect((await get(path)).status).toBe(200)
})

// The slashes and dots are percent-encoded, so that they reach the server instead of being
// resolved as the address is parsed.
test.each(['/u/cms/..%2fpeople.ts', '/webfile/%2e%2e%2fpeople.ts', '/app/..%2freader.ts'])(
  'no address leaves the folder of its files: %s',
  async path => expect((await get(path)).status).toBe(404),
)

test('the e-book service opens only by a link that was signed for its reader', async () => {
  const [reader, other] = town.people
  const { data } = await (
    await app.request('/api/reader/link', { method: 'POST', headers: { token: town.logIn(reader) } })
  ).json()
  expect((await get(data.url)).status).toBe(200)
  // The phone number is part of what was signed, so putting another person's in its place must
  // break the link.
  expect((await get(data.url.replace(reader.phone, other.phone))).status).toBe(403)
})
