/*
 * Samples for the dating pages on which people meet: chat, contacts, follows, events and posts.
 * They open as the shared person, except the two status pages, whose records belong to others.
 * Nearly all name words that only the arrived record can bring.
 */
import type { Samples } from '.'

/**
 * Also the expected text of `bmxx`, which has to show the phone number of whoever is logged in;
 * changing it here changes both.
 */
const as = '13800002046'

/**
 * The chat gets its partner as from another page, not in the address, and has one ordered colour
 * left out of the contrast check. Ids are strings here, and `bmxx` expects its id one level
 * deeper, inside `item`.
 */
export const samples: Samples = {
  '/pages/hunlian/im/im': {
    as,
    isOpenedInside: true,
    query: { tid: 'u2702', nickname: '沈知远', useravatar: '/u/cms/dating/man-2.webp' },
    shows: '我想要和您交换微信号',
    colours: ['#f9715b'],
  },
  '/pages/hunlian/txl/txl': { as, shows: '子昂爱爬山' },
  '/pages/hunlian/lxfs/lxfs': { as, shows: 'xiaoman_0520' },
  '/pages/hunlian/wxh/wxh': { as },
  '/pages/hunlian/phone/phone': { as },
  '/pages/hunlian/xiangqinart/xiangqinart': { as, query: { userid: 'u2701' }, shows: '子昂爱爬山' },
  '/pages/hunlian/wdgz/wdgz': { as, shows: '子昂爱爬山' },
  '/pages/hunlian/wdfs/wdfs': { as, shows: '互相关注' },
  '/pages/hunlian/hmd/hmd': { as, shows: '移除' },
  '/pages/hunlian/jubao/jubao': { as, query: { userid: 'u2701' }, shows: '涉嫌违法犯罪' },
  '/pages/hunlian/hdxqy/hdxqy': { as, query: { id: '8101' }, shows: '八分钟轮桌交谈' },
  '/pages/hunlian/bmxx/bmxx': { as, query: { item: { id: '8101' } }, shows: as },
  '/pages/hunlian/wdhd/wdhd': { as, shows: '以书会友读书沙龙' },
  '/pages/hunlian/status/status': { as: '13800002816', query: { status: 3 }, shows: '结婚证上传' },
  '/pages/hunlian/status/status1': { as: '13800002815', query: { status: 2 }, shows: '牵手对象' },
  '/pages/hunlian/status/select': { as, query: { data: 1 }, shows: '以书会友读书沙龙' },
  '/pages/hunlian/gzlist/gzlist': { as, shows: '子昂爱爬山' },
  '/pages/hunlian/gzlist2/gzlist2': { as, shows: '子昂爱爬山' },
  '/pages/hunlian/gzlist3/gzlist3': { as, query: { id: '8104' }, shows: '子昂爱爬山' },
  '/pages/hunlian/wddt/wddt': { as, shows: '下了夜班去看日出' },
  '/pages/hunlian/fabuxinqing/fabuxinqing': { as, shows: '我知道了' },
  '/pages/hunlian/pinglun/pinglun': { as, query: { id: '8201', create_user: 'u2046' }, shows: '辛苦了，好好休息' },
}
