/*
 * Checks the two column stores through their public actions: edits of menu groups with saving and
 * restart, and the pairing of shortcuts with catalogue entries. Each test starts with empty
 * storage and a new Pinia, so the initial lists are the common starting point.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test } from 'vitest'
import type { MenuGroup } from '@/common/menu'
import { useCate } from './cate'
import { useColumn } from './column'

const textsOf = (groups: MenuGroup[]) => groups.map(({ menuarr }) => menuarr.map(({ text }) => text).join())
/**
 * A new Pinia loses the stores but not localStorage, as a restarted app would.
 */
const restart = () => setActivePinia(createPinia())
beforeEach(() => {
  localStorage.clear()
  restart()
})

test('edits of a column group show while the editor is open, and last only when they were saved', () => {
  const column = useColumn()
  const before = textsOf(column.getMyCat)
  // getTempCat runs first, as the argument, and creates the working copy that setTempCat writes
  // into.
  const removeFirst = () => column.setTempCat(column.getTempCat()[column.current]!.menuarr.slice(1))

  removeFirst()
  expect(textsOf(column.getMyCat)[0]).not.toContain('我要入会')
  column.setEmpty()
  expect(textsOf(column.getMyCat)).toEqual(before)

  removeFirst()
  column.setMyCat(column.tempCat)
  // This edit follows the save and must not reach the saved groups, which are a copy.
  removeFirst()
  column.setEmpty()
  const saved = [before[0]!.replace('我要入会,', ''), ...before.slice(1)]
  expect(textsOf(column.getMyCat)).toEqual(saved)
  restart()
  expect(textsOf(useColumn().getMyCat)).toEqual(saved)
})

test('a column group is offered what it does not hold', () => {
  const column = useColumn()
  column.getTempCat()
  const offered = () => column.getAddCat.map(({ menuarr }) => menuarr.length)
  // The first group holds all its own entries, leaving only the second 更多, id 999.
  expect(offered()).toEqual([1, 7, 4, 3])
  column.current = 1
  // The second group holds id 0 too, so 9 entries shrink to 8.
  expect(offered()).toEqual([8, 0, 4, 3])
})

test('a shortcut and its catalogue entry change together, and saved shortcuts stay as they were saved', () => {
  const cate = useCate()
  const entryOf = (text: string) =>
    Object.values(cate.menus_big_bj)
      .flat()
      .find(entry => entry.text === text)!
  const mine = () => cate.my_cate.map(({ text }) => text)

  cate.delmycate({ e: cate.my_cate[2]!, i: 2 })
  expect([mine().includes('我要转会'), entryOf('我要转会').isadd]).toEqual([false, true])
  cate.addmycate(entryOf('我要转会'))
  expect([mine().at(-1), entryOf('我要转会').isadd]).toEqual(['我要转会', false])

  cate.Preservationmenus()
  cate.addmycate(entryOf('我要转会'))
  expect(mine()).not.toContain('我要转会')
  expect(cate.index_menus.at(-1)).toMatchObject({ text: '我要转会', isadd: false })

  for (const { text } of cate.menus_big_bj.catelist0!.concat(cate.menus_big_bj.catelist2!))
    cate.addmycate(entryOf(text))
  // Four shortcuts plus five make nine; the last two of the seven are refused.
  expect([cate.my_cate.length, entryOf('心理关怀').isadd]).toEqual([9, true])
  cate.addmycate(entryOf('微官网'))
  expect(mine()).not.toContain('微官网')
})
