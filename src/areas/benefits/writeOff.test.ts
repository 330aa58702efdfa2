/*
 * Checks what `inDoubt` reports when the second lookup brings a message with code 1, and when it
 * succeeds but holds no coupon.
 */
import { expect, test, vi } from 'vitest'
import { inDoubt } from './writeOff'

const lookup = { realCode: '7', coupon: { couponType: 1, couponTypeText: '现金券', couponsAmount: 20 } } as const

test.each([
  [{ code: 1, msg: '该券已核销', data: lookup }, '该券已核销'],
  [{ code: 0, msg: '操作成功', data: null }, '现在查不到这张券，请在网络恢复后重新查询'],
])('a charge in doubt whose coupon is then answered as %j finds %s', async (answer, finding) => {
  vi.stubGlobal('fetch', async () => Response.json(answer))
  expect(await inDoubt(lookup)).toMatchObject({ code: '7', finding })
})
