/*
 * Checks which bills are refused, with what words, and how amounts are added and rounded. The
 * bills are real forms from `newBill`, and the refusal is read from the toast that is showing.
 */
import { expect, test } from 'vitest'
import { shownToast } from '@/kit/feedback'
import { areComplete, newBill, totalOf, type Bill } from './bills'

function billWith(rest: Partial<Bill>) {
  const bill = newBill('市第一医院')
  const whole = {
    disease: '冠心病',
    billTime: '2026-01-05',
    billType: '门诊',
    billMoney: '7',
    pictures: [{ url: 'a', id: '1' }],
  }
  Object.assign(bill.values, whole, rest)
  return bill
}

test.for<[Partial<Bill>, string]>([
  [{ disease: ' ', billTime: '' }, '病种不能为空！'],
  [{ billMoney: '' }, '票据金额不能为空！'],
  [{ billMoney: '十二' }, '请输入正确的票据金额！'],
  [{ billMoney: '-3' }, '请输入正确的票据金额！'],
  [{ billMoney: '0.4' }, '请输入正确的票据金额！'],
  [{ pictures: [] }, '票据图片不能为空！'],
])('a later bill with %j is refused: %s', async ([fault, text]) => {
  // The first bill is whole, so the refusal proves that the check goes on to the second.
  expect(await areComplete([billWith({}), billWith(fault)])).toBe(false)
  expect(shownToast.value?.text).toBe(text)
})

test('amounts add up exactly, and only those that are not whole are rounded', async () => {
  const bills = ['12.5', '7', '1.1', '02.2'].map(billMoney => billWith({ billMoney }))
  // The sum has to be taken before `areComplete`, which writes the rounded amounts into the forms:
  // after it the sum would be 13 + 7 + 1 + 2 = 23.
  expect(totalOf(bills.map(bill => bill.values))).toBe(22.8)
  expect(await areComplete(bills)).toBe(true)
  expect(bills.map(bill => bill.values.billMoney)).toEqual([13, '7', 1, 2])
})
