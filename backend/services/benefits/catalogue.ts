/*
 * Describes the sample shops, activities and prize coupons as plain data. Small builders turn a
 * few numbers into a CouponWorth with the matching couponType, and a range of goods can be spread
 * on top. The zone tables are keyed by activity id and the prize table by the prize's name; an
 * entry joins texts, a period and, where there are any, a shop and offers. Periods are offsets in
 * days, not dates, so the samples don't go stale.
 */
import type { CouponWorth } from '../../../src/services/benefits'
import { CouponKind, CouponRange, ExchangeTerm, VirtualWorth } from '../../../src/services/benefits/codes'
import type { Coupon, Merchant } from './records'

/**
 * All three arguments are text, so a swapped address and phone would still pass the type check.
 */
const shop = (name: string, address: string, phone: string): Merchant => ({ name, address, phone })
/**
 * Entries refer to this one object instead of copying it, so a change to the shop shows in each
 * entry that names it.
 */
export const market = shop('家家超市', '城东区建设路88号', '0999-6620188')
export const cinema = shop('星河影城', '滨河区星河广场4层', '0999-6631200')
const cafe = shop('晨光咖啡', '城东区物流大道12号', '0999-6625017')
const clinic = shop('市第一医院体检中心', '城北区健康路1号', '0999-6610120')
const noodles = shop('老街面馆', '城北区老街36号', '0999-6643036')
const arena = shop('滨河体育馆', '滨河区体育路9号', '0999-6638009')
const bookshop = shop('南城书店', '南苑区文化路21号', '0999-6652021')
const gym = shop('力行健身', '城东区青石桥路5号', '0999-6627705')
const diner = shop('小满家常菜', '城东区梧桐巷17号', '0999-6624417')
const garage = shop('顺达车行', '城北区站前路60号', '0999-6640660')
const florist = shop('春信花店', '滨河区望江路3号', '0999-6633303')
const canteen = shop('园区职工食堂', '城东区物流园B座1层', '0999-6625100')
/** Virtual coupons have no shop, only somebody to ring. */
const online = shop('', '', '0999-6612351')

/**
 * Amounts are in yuan and may have a fraction, as in cash(29.9) for the cinema.
 */
const cash = (couponsAmount: number): CouponWorth => ({ couponType: CouponKind.cash, couponsAmount })
/**
 * The number is the share of the price still to pay, in tenths: 8 means paying 80 percent, 8.5
 * means 85 percent, and the half-price books use 5.
 */
const discount = (discount: number): CouponWorth => ({ couponType: CouponKind.discount, discount })
/**
 * The minimum purchase is optional: exchange('小花束', 25, 59) gets leastPurchase with a fullNum of
 * 59, while exchange('热拿铁', 18) gets nothing. A fullNum of 0 would count as no minimum too.
 */
const exchange = (exchangeArticleName: string, exchangeArticleValue: number, fullNum?: number): CouponWorth => ({
  couponType: CouponKind.exchange,
  exchangeArticleName,
  exchangeArticleValue,
  exchangeType: fullNum ? ExchangeTerm.leastPurchase : ExchangeTerm.nothing,
  fullNum,
})
/**
 * fullNum is the spending that earns the gift: with gift(100, 15), a purchase of 100 brings 15 to
 * spend.
 */
const gift = (fullNum: number, giveNum: number): CouponWorth => ({ couponType: CouponKind.gift, fullNum, giveNum })
/**
 * Here the second number comes off the bill itself: relief(15, 8) turns a lunch of 15 into 7.
 */
const relief = (fullNum: number, reliefNum: number): CouponWorth => ({
  couponType: CouponKind.relief,
  fullNum,
  reliefNum,
})
/**
 * Built like cash, but this kind makes couponsAmount a balance: card(300) can be spent over
 * several visits, each to be signed for.
 */
const card = (couponsAmount: number): CouponWorth => ({ couponType: CouponKind.card, couponsAmount })
/**
 * In the samples, humbleCouponType decides which field goes with it: amount with couponsAmount,
 * discount with discount, credit with creditNum. The type keeps callers from passing a couponType
 * of their own.
 */
const virtual = (worth: Omit<CouponWorth, 'couponType'>): CouponWorth => ({ couponType: CouponKind.virtual, ...worth })
/**
 * Meant to be spread into an offer next to its worth, as discount(5) with only('图书') limits the
 * half price to books.
 */
const only = (rangeInfoText: string) => ({ rangeType: CouponRange.named, rangeInfoText })

/**
 * One activity together with its coupons. The period governs claiming and usableFrom governs use:
 * a106 runs from -2 to 18 with usableFrom 3, so it can be claimed today but not used for another
 * three days. left is the stock, so the single coupon of a112 is gone after one claim.
 */
export interface Sample extends Partial<Pick<Coupon, 'channel' | 'left' | 'rule'>> {
  name: string
  text: string
  picture: string
  /** Its first and last day, counted from today. */
  days: [number, number]
  union?: string
  at?: Merchant
  /**
   * May be absent: c301 and c303 are activities with nothing to claim. The three offers of a103
   * are alternatives, since a member can claim one coupon per activity.
   */
  offers?: CouponWorth[]
  /** The day from which its coupons can be used, if that is later. */
  usableFrom?: number
  /**
   * Typed as true alone, so an entry that isn't featured leaves it out instead of saying false.
   */
  isFeatured?: true
}

// prettier-ignore
export const unionZone: Record<string, Sample> = {
  a103: { name: '年货购物节', text: '米面粮油、干果糖茶，三种年货券任选一张，全市12家门店通用。', picture: 'new-year', days: [-3, 41], at: market, offers: [cash(20), relief(199, 40), gift(100, 15)], isFeatured: true },
  a108: { name: '节日慰问品兑换卡', text: '慰问品自己挑。卡内金额可分多次使用，每次消费后请在手机上签名确认。', picture: 'hamper', days: [-2, 60], at: market, offers: [card(300)], isFeatured: true },
  a102: { name: '职工观影季', text: '下班后看场电影。观影券可抵任意场次票款，抢完为止。', picture: 'cinema', days: [-1, 30], union: '市职工文化宫', at: cinema, offers: [cash(29.9)], rule: 11, left: 36, isFeatured: true },
  a101: { name: '冬季暖心热饮券', text: '给在寒风里奔波的你一杯热饮。到店后请当着店员的面点击使用。', picture: 'drink', days: [-6, 15], union: '城东物流工会委员会', at: cafe, offers: [exchange('热拿铁', 18)], channel: 'SELF' },
  a110: { name: '话费充值券', text: '抢到后复制券码，到运营商的应用里兑换话费。', picture: 'phone', days: [-4, 20], at: online, offers: [virtual({ humbleCouponType: VirtualWorth.amount, couponsAmount: 10 })], rule: 11, left: 120, isFeatured: true },
  a112: { name: '助农大米限量抢', text: '来自对口帮扶村的新米，每袋五公斤，数量有限。', picture: 'rice', days: [-5, 10], at: market, offers: [exchange('助农大米', 45)], rule: 13, left: 1 },
  a104: { name: '一线职工免费体检', text: '含血常规、心电图、腹部彩超等十二项。请提前一天电话预约，当天空腹。', picture: 'health', days: [-20, 60], union: '卫生健康工会', at: clinic, offers: [exchange('基础体检', 380)], channel: 'SELF', rule: 12, left: 240 },
  a105: { name: '外卖员午餐立减8元', text: '再忙也要好好吃饭。用银行的钱包应用付款时自动抵扣。', picture: 'noodles', days: [-30, 90], union: '城北餐饮行业工会', at: noodles, offers: [relief(15, 8)], channel: 'CYL' },
  a106: { name: '职工篮球联赛观赛券', text: '十六支职工球队争夺冠军，开赛后凭券入场。', picture: 'basketball', days: [-2, 18], usableFrom: 3, union: '市职工体育协会', at: arena, offers: [exchange('联赛门票', 30)], channel: 'SELF' },
  a107: { name: '好书半价购', text: '文学、社科、少儿图书半价，教材教辅除外。', picture: 'books', days: [-12, 48], union: '教育工会', at: bookshop, offers: [{ ...discount(5), ...only('图书') }], channel: 'SELF' },
  a109: { name: '职工生日关怀卡', text: '工会祝你生日快乐。蛋糕、水果、日用品都能兑换。', picture: 'cake', days: [-40, 180], union: '城东物流工会委员会', at: market, offers: [card(200)] },
  a111: { name: '绿色通勤骑行券', text: '复制券码，到共享单车的应用里购买月卡时使用。', picture: 'bike', days: [-15, 45], at: online, offers: [virtual({ humbleCouponType: VirtualWorth.discount, discount: 6 })], rule: 11, left: 300 },
  a120: { name: '高温慰问清凉卡', text: '绿豆、凉茶、防暑用品任选。', picture: 'melon', days: [-150, -90], at: market, offers: [card(100)] },
  a121: { name: '职工书屋听书券', text: '复制券码，到听书应用里兑换。', picture: 'books', days: [-70, -20], at: online, offers: [virtual({ humbleCouponType: VirtualWorth.credit, creditNum: 15 })] },
}

// prettier-ignore
export const merchantZone: Record<string, Sample> = {
  b206: { name: '生鲜会员日8.5折', text: '蔬菜、水果、肉禽蛋奶，会员结账时出示即可打折。', picture: 'greens', days: [-7, 28], at: market, offers: [{ ...discount(8.5), ...only('生鲜') }], isFeatured: true },
  b201: { name: '健身月卡8折', text: '器械、团课不限次，城东、滨河、南苑三处场馆通用。', picture: 'gym', days: [-40, 120], at: gym, offers: [discount(8)], channel: 'SELF' },
  b202: { name: '三人餐立减30元', text: '带家人吃顿家常菜。用银行的钱包应用付款时自动抵扣。', picture: 'noodles', days: [-5, 25], at: diner, offers: [relief(128, 30)], channel: 'CYL' },
  b207: { name: '日用品满100赠15', text: '洗护、纸品、厨具满额赠购物金，当场可用。', picture: 'hamper', days: [-25, 35], at: market, offers: [{ ...gift(100, 15), ...only('日用品') }] },
  b203: { name: '电动车免费检修', text: '电池、刹车、轮胎一次查清，更换配件另计。', picture: 'bike', days: [-8, 22], at: garage, offers: [exchange('整车检修', 50)], channel: 'SELF' },
  b205: { name: '鲜花会员日', text: '消费满额，加送一束当季鲜花。', picture: 'flowers', days: [-2, 12], at: florist, offers: [exchange('小花束', 25, 59)], channel: 'SELF' },
  b220: { name: '开学文具满减', text: '书包、文具满额立减。', picture: 'books', days: [-110, -60], at: bookshop, offers: [relief(80, 20)], channel: 'SELF' },
}

// prettier-ignore
export const staffZone: Record<string, Sample> = {
  c301: { name: '周末环湖健步走', text: '周六上午八点在滨河公园南门集合，全程五公里，可带家属，无需报名。', picture: 'gym', days: [-3, 9], union: '城东物流工会委员会' },
  c302: { name: '夜班职工加餐券', text: '夜班辛苦了。晚十点后到食堂窗口使用。', picture: 'drink', days: [-10, 50], union: '城东物流工会委员会', at: canteen, offers: [cash(12)], channel: 'SELF' },
  c303: { name: '职工插花课堂', text: '每周三晚七点在职工之家开课，花材由工会提供。', picture: 'flowers', days: [-9, 33], union: '市职工文化宫', isFeatured: true },
}

/** The coupons that the draws give away, by the prize's name. They last from the day of the win. */
// prettier-ignore
export const prizeCoupons: Record<string, Sample> = {
  电影票: { name: '抽奖奖品：电影票', text: '可兑换任意场次的电影票一张。', picture: 'cinema', days: [0, 30], at: cinema, offers: [exchange('电影票', 45)], channel: 'SELF' },
  咖啡券: { name: '抽奖奖品：咖啡券', text: '可兑换任意中杯咖啡一杯。', picture: 'drink', days: [0, 30], at: cafe, offers: [exchange('中杯咖啡', 22)], channel: 'SELF' },
  购书券: { name: '抽奖奖品：购书券', text: '购书时抵扣，不找零。', picture: 'books', days: [0, 30], at: bookshop, offers: [{ ...cash(30), ...only('图书') }], channel: 'SELF' },
}
