/*
 * Answers the app's benefits requests from sample lists of banners, broadcasts, union activities
 * and merchant activities. Banners and broadcasts are built once, when benefits is called, while
 * the activity lists are built anew for each request, so their dates keep counting from the
 * current day. Where an answer depends on the person, caller resolves who is asking and a set
 * built at the start is looked up.
 */
import type { BannerAd, BenefitActivity, BroadcastNotice } from '../../src/services/benefits'
import { answerPage, caller, ok, refuse, service } from '../service'
import { dayText, timeText } from '../time'
import type { Town } from '../town'

/**
 * The id also sets the publish time: banner '3' gets timeText(-3), so ids must be numeric text.
 * Each paragraph is wrapped in an element of its own without escaping, so it has to be valid HTML
 * already.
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

/** `first` and `last` count the days from today. */
const activity = (
  activityId: string,
  activityName: string,
  publishLaborun: string,
  verificationMerchantName: string,
  first: number,
  last: number,
  cover: string,
): BenefitActivity => ({
  activityId,
  activityName,
  publishLaborun,
  verificationMerchantName,
  beginTime: dayText(first),
  endTime: dayText(last),
  wapPicAddr: `/u/cms/covers/${cover}.webp`,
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
 * Each id is passed negated to timeText, as -1, -2, -4, -7 and -12, so gaps between the ids become
 * gaps between the publish times.
 */
const sampleBroadcasts = () => [
  broadcast('1', '职工观影季第二批影票今天10点开抢', '每位会员限领两张，领取后30天内有效，凭券码到合作影院兑换。'),
  broadcast('2', '年货券可在全市12家家家超市使用', '结账前请出示券码，每次限用一张，不与店内其他优惠同享。'),
  broadcast('4', '健身月卡新增滨河、南苑两处场馆', '已领取的月卡同样有效，入馆前请在前台核销。'),
  broadcast('7', '工会驿站冬季开放时间调整', '每天7:00至21:00开放，提供热水、微波炉、充电和应急药品。'),
  broadcast('12', '防范假冒工会短信的提醒', '工会不会以发放补贴为由索要验证码和银行卡密码，收到此类短信请勿点击链接。'),
]

/**
 * The two numbers are the first and last day, with 0 for today. a106 starts in 3 days and is
 * listed all the same, since the routes here don't filter by date.
 */
const unionActivities = () => [
  activity('a101', '冬季暖心热饮券', '城东物流工会委员会', '晨光咖啡', -6, 15, 'winter-warmth'),
  activity('a102', '职工观影季：两张电影票29元', '市职工文化宫', '星河影城', -1, 30, 'cinema'),
  activity('a103', '年货购物节20元券', '市总工会', '家家超市', -3, 41, 'new-year'),
  activity('a104', '一线职工免费体检', '卫生健康工会', '市第一医院体检中心', -20, 60, 'health-check'),
  activity('a105', '外卖员午餐立减8元', '城北餐饮行业工会', '老街面馆', -30, 90, 'canteen'),
  activity('a106', '职工篮球联赛观赛券', '市职工体育协会', '滨河体育馆', 3, 18, 'basketball'),
  activity('a107', '好书半价购', '教育工会', '南城书店', -12, 48, 'reading'),
]

const merchantActivities = () => [
  activity('b201', '健身月卡8折', '市总工会', '力行健身', -40, 120, 'hiking'),
  activity('b202', '三人餐立减30元', '市总工会', '小满家常菜', -5, 25, 'canteen'),
  activity('b203', '电动车冬季免费检修', '市总工会', '顺达车行', -8, 22, 'delivery'),
  activity('b204', '亲子绘画体验课', '市总工会', '彩虹画室', 0, 35, 'calligraphy'),
  activity('b205', '鲜花会员日', '市总工会', '春信花店', -2, 12, 'women'),
]

export function benefits(town: Town) {
  const api = service()
  const banners = sampleBanners()
  const broadcasts = sampleBroadcasts()
  // A copy of the town's people as they are now. Membership goes by object identity, and somebody
  // added to town.people later is answered with 0.
  const unreadFor = new Set(town.people)
  const couponHolders = new Set([town.byPhone('13800002016')])

  api.post('/api/inclusive/userVisit/app/addOrUpdate', call => {
    // Called for its check of the request; the person it returns is not needed.
    caller(call, 'userId')
    return ok(call)
  })
  api.post('/api/inclusive/notices/queryIsRead', call =>
    ok(call, { isRead: unreadFor.has(caller(call, 'userId')) ? 1 : 0 }),
  )
  api.post('/api/inclusive/cardbag/app/directCoupon', call =>
    couponHolders.has(caller(call, 'userId')) ? ok(call) : refuse(call, '没有待使用的优惠券'),
  )

  api.post('/api/inclusive/advertisinginfo/app/queryPage', call => answerPage(call, banners))
  api.post('/api/inclusive/advertisinginfo/app/query', call => {
    // A missing or unknown id finds nothing and is refused as no longer available.
    const found = banners.find(({ id }) => id === call.get('fields').id)
    return found ? ok(call, found) : refuse(call, '内容已下架')
  })
  api.post('/api/inclusive/broadcastinfo/app/queryPage', call => answerPage(call, broadcasts))

  api.post(
    '/api/inclusive/activity/app/queryPage',
    call => (caller(call, 'userId'), answerPage(call, unionActivities())),
  )
  api.post(
    '/api/inclusive/merchantActivity/app/queryPage',
    call => (caller(call, 'userId'), answerPage(call, merchantActivities())),
  )

  return api
}
