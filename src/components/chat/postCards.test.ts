/*
 * Pins what `readCard` makes of loosely typed records: the pay text for each kind of post, and
 * what is left of malformed fields.
 */
import { expect, test } from 'vitest'
import { readCard } from './postCards'

test.for([
  [201, { userType: 2, salaryStr: '3000-4000' }, '3000-4000元/月'],
  [201, { userType: 2, salaryStr: '面议' }, '面议'],
  [201, { userType: 1, price: 30, pricingMethod: 3 }, '30元/小时'],
  [202, { price: '30', pricingMethod: 3 }, '30元/次'],
  [202, { price: '30', pricingMethod: '4' }, '面议'],
  [203, { rent: 1800, unitStr: '元/月' }, '1800元/月'],
] as const)('a card of kind %i with %j pays %s', ([kind, record, pay]) => expect(readCard(kind, record).pay).toBe(pay))

test('a card shows nothing of what is no text, and knows its post by either id', () => {
  // The object among the tags is dropped before the cut to four, so 四 still gets in and 五 doesn't.
  const record = { serviceId: 7, title: { html: '<b>' }, tag: ['一', {}, '二', '三', '四', '五'] }
  expect(readCard(202, record)).toMatchObject({ id: '7', title: '', pay: '', tags: ['一', '二', '三', '四'] })
})
