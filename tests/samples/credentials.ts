/*
 * Samples for account and settings pages: the two entries with a query open with nobody logged in,
 * the others as one shared person and without a query.
 */
import type { Samples } from '.'

/**
 * Bears the name of the sample's field, so that `{ as }` is a whole entry.
 */
const as = '13800002046'

export const samples: Samples = {
  '/pages/user/codeLoginSetPassword/codeLoginSetPassword': { query: { phone: '13900000001', code: '123456' } },
  '/pages/user/bangding/bangding': { query: { uid: 'wx-1' } },
  '/pages/user/setting/setting': { as },
  '/pages/user/zhiwen/zhiwen': { as },
  '/pages/user/xiugaimima/xiugaimima': { as },
  '/pages/user/xiugaiphone/xiugaiphone': { as },
  '/pages/user/pass_updates/pass_updates': { as },
  '/pages/user/zhanghaobangding/zhanghaobangding': { as },
  '/pages/hunlian/setting/setting': { as },
}
