/*
 * Runs the paged list over small services in memory that note which pages they are asked for. The
 * tests cover how a list ends, what removals and reloads do to the rows in sight, and what becomes
 * of late and failed answers.
 */
import { expect, test } from 'vitest'
import { CallError } from '@/common/http'
import { usePagedList, type Paging, type RowsPage } from './usePagedList'

const numbers = (length: number) => Array.from({ length }, (_, index) => index + 1)

/** A list of two rows a page over a service that holds `all`. */
function listOver(
  all: number[],
  paging: Paging = {},
  beside: (page: number) => Partial<RowsPage<number>> = () => ({}),
) {
  const asked: number[] = []
  const list = usePagedList(
    async page => {
      // Pages count from 1: page 2 is `slice(2, 4)`. `all` is cut anew at each call, so a row
      // removed from it moves the later ones up.
      asked.push(page)
      return { rows: all.slice(page * 2 - 2, page * 2), ...beside(page) }
    },
    { size: 2, ...paging },
  )
  async function loadAll() {
    while (list.state.value === 'more') await list.loadMore()
  }
  return { list, asked, loadAll }
}

// The last number is how many pages are asked for. With four rows and a total of 9, page 2 is full
// and short of the total, so only the empty page 3 ends the list.
test.each<[string, number, Paging, (page: number) => object, number]>([
  ['a short page', 3, {}, () => ({}), 2],
  ['the total', 4, {}, () => ({ total: 4 }), 2],
  ['an empty page, where the total promises too much', 4, {}, () => ({ total: 9 }), 3],
  ['a short page, whatever the total says', 5, { endsBy: 'shortPage' }, () => ({ total: 2 }), 3],
  ['an empty page only', 3, { endsBy: 'emptyPage' }, () => ({ total: 3 }), 3],
  ["the service's own word", 4, {}, page => ({ isLast: page === 2 }), 2],
  ['its first answer', 2, { once: true }, () => ({}), 1],
])('a list ends by %s', async (_, length, paging, beside, pages) => {
  const { list, asked, loadAll } = listOver(numbers(length), paging, beside)
  await loadAll()
  expect([list.rows.value, asked]).toEqual([numbers(length), numbers(pages)])
})

// With 2 gone after two pages, three rows lie behind the list, so it asks for page 2 again. That
// now holds 4 and 5: 4 is already known and only 5 is added.
test.each([[[2]], [[1, 3]], [[1, 2, 3]], [[1, 2, 3, 4]]])(
  'no row is skipped or doubled after removing %j',
  async gone => {
    const all = numbers(9)
    const { list, loadAll } = listOver(all, {}, () => ({ total: all.length }))
    await list.loadMore()
    await list.loadMore()
    for (const row of gone) {
      all.splice(all.indexOf(row), 1)
      list.remove(row)
    }
    await loadAll()
    expect(list.rows.value).toEqual(all)
  },
)

test('a reload takes nothing away before the new pages have come as far as the reader', async () => {
  const all = ['a', 'b', 'c', 'd', 'e', 'f', 'g', 'h']
  const shown: string[] = []
  const list = usePagedList(
    async page => {
      shown.push(list.rows.value.join(''))
      return all.slice(page * 2 - 2, page * 2)
    },
    { size: 2 },
  )
  while (list.count.value < 8) await list.loadMore()
  all.unshift('new')
  // Forgets what was noted during the first loads, so only the reload is judged.
  shown.length = 0
  await list.reload({ upTo: 5 })
  // The new pages bring 2, 4 and then 6 rows. Below the goal of 5 the old later pages stay behind
  // them; the third page passes it, and the old rest goes.
  expect([...shown, list.rows.value.join('')]).toEqual(['abcdefgh', 'newacdefgh', 'newabcefgh', 'newabcde'])
})

test('a late answer to an earlier question is dropped', async () => {
  const answers: ((rows: string[]) => void)[] = []
  const list = usePagedList(() => new Promise<string[]>(resolve => answers.push(resolve)))
  // The reload raises the question's number while the first load is under way, so 'old' finds
  // another number and is dropped, although it arrives last.
  const loads = [list.loadMore(), list.reload({ clear: true })]
  answers[1]!(['new'])
  answers[0]!(['old'])
  await Promise.all(loads)
  expect(list.rows.value).toEqual(['new'])
})

test.each([
  ['failed', [1], false, ''],
  ['refused', [1], false, '活动已下架'],
  ['outdated', [], true, ''],
] as const)('a reload that ends as %s leaves the rows %j', async (outcome, rows, needsLogin, refusal) => {
  let isFirst = true
  const list = usePagedList(async () => {
    if (isFirst) return [1]
    // The words are the same for every outcome, so the empty ones expected above show that only a
    // refusal hands them on.
    throw new CallError(outcome, { msg: '活动已下架' })
  })
  await list.loadMore()
  isFirst = false
  await list.reload()
  const { state, needsLogin: wantsLogin, refusal: words } = list
  expect([state.value, list.rows.value, wantsLogin.value, words.value]).toEqual(['failed', rows, needsLogin, refusal])
})
