/*
 * Checks the reading of genders and years of practice.
 */
import { expect, test } from 'vitest'
import { genderOf, yearsText } from './profile'

// The first three rows contradict `gender`, so the number must win: in the first, the 17th digit,
// 3, is odd.
test.for([
  [{ idCard: '123400199001010134', gender: 2 }, '1'],
  [{ idCard: '12340019900101014X', gender: 1 }, '2'],
  [{ idCard: '123400900101013', gender: 2 }, '1'],
  [{ idCard: null, gender: '1' }, '1'],
  [{ gender: 2 }, '2'],
  [{ gender: null }, ''],
] as const)('the gender of %o is "%s"', ([expert, gender]) => expect(genderOf(expert)).toBe(gender))

test.for([
  [5, '5年'],
  [11, '1年以下'],
  ['12', '10年以上'],
  [null, ''],
] as const)('years of practice %s read "%s"', ([years, text]) => expect(yearsText(years)).toBe(text))
