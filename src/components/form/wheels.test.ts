/*
 * Sends a value through `read`, `settle` and `write` of a row's wheels and expects the nearest
 * value on offer, or the same one where it is offered.
 */
import { expect, test } from 'vitest'
import type { Choice } from './rows'
import { settle, wheelsOf } from './wheels'

const option = (text: string, value: string, ...children: { text: string; value: string }[]) => ({
  text,
  value,
  children,
})
const options = [
  option('甲省', '1', option('东市', '11')),
  option('乙省', '2', option('西市', '21'), option('南市', '22')),
]
const range = { from: '2020-03-15 08:30', to: '2024-06-10' }
const steps = { from: 100, to: 240, step: 10 }

// For '2024-12-31' the bound leaves months up to 06 and then days up to 10, so both wheels stop at
// their last. Steps don't stay near: beside 200 the upper wheel offers 210 to 240, and 190 falls
// to the first. In '2-11' the second wheel has only 21 and 22.
test.each<[Choice, string, string]>([
  [{ kind: 'date', range }, '2023-02-31', '2023-02-28'],
  [{ kind: 'date', range }, '2024-02-31', '2024-02-29'],
  [{ kind: 'date', range }, '2024-12-31', '2024-06-10'],
  [{ kind: 'date', range }, '2021-03-01', '2021-03-01'],
  [{ kind: 'datetime', range }, '2020-01-01 00:00', '2020-03-15 08:30'],
  [{ kind: 'datetime', range }, '2024-06-10 23:59:00', '2024-06-10 23:59'],
  [{ kind: 'year', range }, '2022-05-05', '2022'],
  [{ kind: 'range', steps }, '150-190', '150-190'],
  [{ kind: 'range', steps }, '200-190', '200-210'],
  [{ kind: 'region', options }, '乙省-南市', '乙省-南市'],
  [{ kind: 'levels', options }, '2-11', '2-21'],
  [{ kind: 'levels', options: [option('低', '1000-3000'), option('高', '3000-5000')] }, '3000-5000', '3000-5000'],
])('wheels stand on the nearest value that they offer (%#)', (row, value, standing) => {
  const { wheels, read, write } = wheelsOf(row)
  expect(write(settle(wheels, read(value)).path)).toBe(standing)
})
