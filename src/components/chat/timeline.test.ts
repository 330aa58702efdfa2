/*
 * Plays a gap in the connection through one timeline: a stored record, live lines, then a page of
 * records that overlaps both. The records bear no ids, so they can meet their live lines only by
 * sender and words.
 */
import { expect, test } from 'vitest'
import { saidIn, type ChatLine } from './chat'
import { createTimeline } from './timeline'

const body = (content: string) => ({ content, type: 1 })
/** Without an id, as a centre may give them. */
const record = (fid: string, text: string, created: number) => ({
  fid,
  tid: '',
  msg: JSON.stringify(body(text)),
  created,
})
const live = (id: string, fid: string, text: string): ChatLine => ({
  id,
  fid,
  type: fid === 'me' ? 1 : 0,
  msg: body(text),
  create_time: 0,
  sendType: fid === 'me' ? 0 : undefined,
})

test('catching up adds what was missed in its place, and nothing twice', () => {
  const timeline = createTimeline('me')
  const first = record('her', '在吗', 1)
  timeline.addNewer([first])
  timeline.addLive(live('a', 'her', '好'))
  timeline.addLive(live('b', 'me', 'arrived unconfirmed'))
  timeline.addLive(live('c', 'me', 'lost'))
  expect(timeline.addLive(live('a', 'her', '好'))).toBe(false)

  const broken = { ...first, msg: 'no body' }
  // Newest first, the order that `linesOf` turns round.
  const page = [record('her', '好', 4), record('me', 'arrived unconfirmed', 3), record('her', '好', 2), broken, first]
  // The 好 of 2 uses up live line `a`, so the 好 of 4 finds no twin and alone counts as missed.
  expect(timeline.addNewer(page)).toMatchObject([{ create_time: 4 }])
  expect(timeline.addNewer(page)).toEqual([])
  // A paired line takes the record's place and loses its `sendType` of 0; the lost one stays
  // behind the records.
  expect(timeline.lines.value.map(line => [saidIn(line).text, line.sendType])).toEqual([
    ['在吗', undefined],
    ['好', undefined],
    ['arrived unconfirmed', undefined],
    ['好', undefined],
    ['lost', 0],
  ])
})
