/*
 * Serves the reading matter of the benefits pages: banners and broadcasts that are the same for
 * everybody, and the notices in the caller's own inbox. The first two are fixed samples built when
 * `news` is called, while the inbox belongs to the ledger, which other services fill through
 * `tell`. Lists go out through `answerPage`, and single items through `answerOne`.
 */
import type { BannerAd, BenefitMessage, BroadcastNotice } from '../../../src/services/benefits'
import { answerPage, caller, ok, refuse, service, type Call } from '../../service'
import { timeText } from '../../time'
import type { Ledger } from './ledger'

/**
 * The id also sets the date: it is negated and handed to `timeText`, so it has to be numeric, and
 * a higher id is dated further back.
 */
const banner = (id: string, advertisingName: string, picture: string, ...paragraphs: string[]): BannerAd => ({
  id,
  advertisingName,
  advertisingPicPath: `/u/cms/banners/${picture}.webp`,
  publishTime: timeText(-Number(id)),
  advertisingDetails: paragraphs.map(text => `<p>${text}</p>`).join(''),
})

const broadcast = (id: string, broadcastName: string, text: string): BroadcastNotice => ({
  id,
  broadcastName,
  publishTime: timeText(-Number(id)),
  broadcastDetails: `<p>${text}</p>`,
})

const sampleBanners = () => [
  banner(
    '1',
    '职工普惠年货节',
    'new-year-goods',
    '米面粮油、干果糖茶，会员专享价，满99元送货到家。',
    '活动期间每位会员可领一张20元年货券，在“工会专区”领取。',
  ),
  banner(
    '2',
    '寒冬有爱，工会送温暖',
    'winter-warmth',
    '困难职工、户外劳动者和节日值守的职工，可到就近的工会驿站领取暖冬包。',
  ),
  banner('3', '职工书屋免费读', 'reading-room', '上万册电子书免费读，也可以到城东、滨河两处书屋借阅纸质书。'),
]

/**
 * The gaps between the ids space out the publish times. Rows stand from the lowest id to the
 * highest, which puts the latest first without any sorting.
 */
const sampleBroadcasts = () => [
  broadcast('1', '职工观影季第二批影票今天10点开抢', '每位会员限领一张，活动期间有效，凭券码到合作影院兑换。'),
  broadcast('2', '年货券在家家超市12家门店通用', '结账前请出示券码，每次限用一张，不与店内其他优惠同享。'),
  broadcast('4', '健身月卡新增滨河、南苑两处场馆', '已领取的月卡同样有效，入馆前请在前台核销。'),
  broadcast('7', '工会驿站冬季开放时间调整', '每天7:00至21:00开放，提供热水、微波炉、充电和应急药品。'),
  broadcast('12', '防范假冒工会短信的提醒', '工会不会以发放补贴为由索要验证码和银行卡密码，收到此类短信请勿点击链接。'),
]

/**
 * An id that is missing or unknown matches no row and is answered as content taken down.
 */
function answerOne(call: Call, rows: (BannerAd | BroadcastNotice | BenefitMessage)[]) {
  const found = rows.find(({ id }) => id === call.get('fields').id)
  return found ? ok(call, found) : refuse(call, '内容已下架')
}

/** What there is to read: for everybody, and for one member. */
export function news(ledger: Ledger) {
  const api = service()
  // Built once, so that publish times stay the same from one request to the next.
  const banners = sampleBanners()
  const broadcasts = sampleBroadcasts()
  const inbox = (call: Call) => ledger.inboxOf(caller(call, 'userId'))

  api.post('/userVisit/app/addOrUpdate', call => {
    caller(call, 'userId')
    return ok(call)
  })

  api.post('/advertisinginfo/app/queryPage', call => answerPage(call, banners))
  api.post('/advertisinginfo/app/query', call => answerOne(call, banners))
  api.post('/broadcastinfo/app/queryPage', call => answerPage(call, broadcasts))
  api.post('/broadcastinfo/app/query', call => answerOne(call, broadcasts))

  // Asking for the mark does not clear it; only fetching the list does.
  api.post('/notices/queryIsRead', call => ok(call, { isRead: Number(inbox(call).hasUnread) }))
  api.post('/notices/queryPageNotices', call => {
    // The list marks no single message as new, so seeing it counts for all.
    inbox(call).hasUnread = false
    return answerPage(call, inbox(call).messages)
  })
  // Searches the caller's inbox alone, so the id of somebody else's notice finds nothing.
  api.post('/notices/query', call => answerOne(call, inbox(call).messages))

  api.post('/rightsinfo/app/queryRights', call => ok(call, { rightsPicPath: '/u/cms/benefits/rights.webp' }))

  return api
}
