/*
 * Holds the validators to tables of texts that must pass or fail: passwords, the named patterns,
 * emptiness, ID numbers and the bare form of typed numbers. Where lists are filtered, what is left
 * over are the offending values, so a failure names them.
 */
import { expect, test } from 'vitest'
import { $test, bareNumber, isIdCard } from './validators'

// A space counts as a special character, an underscore doesn't. "2cba" holds a run that counts
// down; "2890" holds none, as runs go by character code and 0 doesn't follow 9.
test.each([
  ['Velmora#2026', true, true],
  ['Velmora_2026', false, true],
  ['Velmora 2026', true, true],
  ['velmora#2026', false, true],
  ['VELMORA#2026', false, true],
  ['Velmora#Town', false, true],
  ['Vlm#2026', false, true],
  ['Velmora#2345', true, false],
  ['Velmora#2cba', true, false],
  ['Velmora#2890', true, true],
])('%s is strong: %s, without runs: %s', (password, isStrong, isWithoutRuns) => {
  expect([$test.validatePassReg(password), $test.LxStr(password)]).toEqual([isStrong, isWithoutRuns])
})

/**
 * Each row names a rule, then the texts it must take, then those it must refuse. "1234,567.8" is
 * an amount because any number of digits may stand before the first comma; "1,00" is no number
 * because a group needs three.
 */
const table: [keyof typeof $test, string[], string[]][] = [
  ['mobile', ['12000000000', '19999999999'], ['11000000000', '1300000000', '130000000000']],
  ['pass', ['', 'a1'], ['ab', '12']],
  ['pas', ['Abcdefg1'], ['abcdefg1', 'Abcdef1', 'Abcdefg1#', 'Abcdefghijk12']],
  ['email', ['a.b-c@d-e.f.cn'], ['a@b', '.a@b.cn', 'a@b..cn']],
  [
    'url',
    ['https://a.cn', '//a-b.cn:80/x?y', 'ftp://me:pw@8.8.8.8', 'http://中文.中国#a'],
    ['a.cn', 'http://10.0.0.1', 'http://172.16.0.1', 'http://a.cn/x y'],
  ],
  ['dateISO', ['2026-1/31'], ['2026-13-01', '26-1-1']],
  ['number', ['', '.5', '-1,000.5', '12'], ['-', '-.5', '1,00']],
  ['carNo', ['京A12345', '京AD12345', '京A12345F', '京A1234学'], ['京A1234', '京a12345', '京A1234I', '京A123456']],
  ['amount', ['0.5', '0.05', '1234,567.8'], ['0', '0,5', '0.005', '01']],
  ['chinese', ['工会'], ['工会a', '']],
]
test.each(table)('%s takes %j and refuses %j', (name, good, bad) => {
  const passes = $test[name] as (text: string) => boolean
  expect(good.filter(text => !passes(text))).toEqual([])
  expect(bad.filter(passes)).toEqual([])
})

test('empty is what holds nothing', () => {
  expect([undefined, null, ' \n', false, 0, NaN, [], {}].filter(value => !$test.empty(value))).toEqual([])
  expect(['a', true, 1, [0], { a: 0 }].filter($test.empty)).toEqual([])
})

test('an ID number must prove itself', () => {
  // Each fails in its own way: a birth year in the 1800s, a last place that doesn't fit the
  // others, and only 17 places.
  const wrong = ['440524188001010014', '110105194912310021', '11010519491231002']
  expect(['11010519491231002X', '11010519491231002x', ...wrong].filter(isIdCard)).toEqual([
    '11010519491231002X',
    '11010519491231002x',
  ])
})

// The 86 goes only when a 1 and exactly ten more digits follow, so "008613800002046" loses its
// first four digits. Full-width digits count as plain ones.
test.each([
  ['phone', '138-0000 2046', '13800002046'],
  ['phone', '\u202d+86 138 0000 2046\u202c', '13800002046'],
  ['phone', '008613800002046', '13800002046'],
  ['phone', '１３８00002046', '13800002046'],
  // The first digit of 186… is just being mended.
  ['phone', '8600002046', '8600002046'],
  ['phone', '0532-8588 1234转8001', '0532-8588 1234转8001'],
  ['idCard', ' 110105 19491231 002x', '11010519491231002x'],
  ['bankCard', '6217 0000 0000 2015', '6217000000002015'],
] as const)('of the %s "%s" counts %s', (kind, text, number) => {
  expect(bareNumber[kind](text)).toBe(number)
})
