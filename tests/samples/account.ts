/*
 * Says how the account pages are opened for a check: each path is mapped to the signed-in person,
 * the query and other conditions its page needs. The route test looks entries up by path and reads
 * the person and query from them. The first two entries name no person, so those pages open
 * without a login.
 */
import type { Samples } from '.'

const as = '13800002046'
/**
 * Goes whole into the `msg` query of the card message page. All its values are text, even the age
 * and the points.
 */
const card = {
  memName: '孙丽华',
  sexText: '女',
  age: '36',
  cardNo: '1234202600000187',
  unitName: '家家超市',
  laborunName: '商贸服务行业工会',
  isMemberText: '是',
  isNeedyWorkerText: '否',
  addTime: '2024-10-17',
  avatar: '',
  idCard: '123400199010250366',
  integration: '126',
}

export const samples: Samples = {
  '/pages/user/codeLoginSetPassword/codeLoginSetPassword': {
    query: { phone: '13900000001', code: '123456' },
    isOpenedInside: true,
  },
  '/pages/user/bangding/bangding': { query: { uid: 'wx-1' }, isOpenedInside: true },
  '/pages/user/setting/setting': { as },
  '/pages/user/zhiwen/zhiwen': { as },
  '/pages/user/xiugaimima/xiugaimima': { as },
  '/pages/user/xiugaiphone/xiugaiphone': { as },
  '/pages/user/pass_updates/pass_updates': { as },
  '/pages/user/zhanghaobangding/zhanghaobangding': { as },
  '/pages/hunlian/setting/setting': { as },
  '/pages/user/edit/edit': { as },
  '/pages/user/nickname/nickname': { as },
  '/pages/user/avatar/avatar': { as, query: { imageSrc: '/static/img/smavt.png' }, isOpenedInside: true },
  '/pages/user/confirmDetails/confirmDetails': { as },
  '/pages/user/fk/fk': { as },
  '/pages/user/fk_msg/fk_msg': { as, query: { msg: card } },
  '/pages/user/wodejifen/wodejifen': { as },
  '/pages/user/wodefuwu/wodefuwu': { as },
  '/pages/union/informationRetrieval/informationRetrieval': { as },
  '/pages/captureIdcard/idcard': { as, query: { dotype: 'idcardface' } },
}
