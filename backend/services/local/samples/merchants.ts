/*
 * Adds sample residents, their companies and their personal certifications to the market.
 * Residents come first, because the later steps find each owner by phone number. Owners in the
 * tables who aren't among the people here, such as 2011 and 2001, must already live in the town.
 * Posts, resumes and traces build on these people and companies in turn.
 */
import { CertificationStatus, MerchantStatus } from '../../../../src/services/local/codes'
import { MemberStatus } from '../../../../src/services/membership/codes'
import { inventIdNumber } from '../../../idNumbers'
import { addResident } from '../../../people'
import { timeText } from '../../../time'
import type { Market } from '../market'
import { personOf, picture } from './words'

/** All are members: the menu lets nobody else into the local services. */
const people: [digits: number, name: string, idNumber: string, union: string, unit: string, avatar?: string][] = [
  [2901, '钱卫东', inventIdNumber('1975-04-09', 31), '城东物流工会委员会', '顺达搬家物流', 'worker'],
  [2902, '冯春梅', inventIdNumber('1978-03-02', 32), '商贸服务行业工会', '春梅家政', 'counsellor'],
  [2903, '韩雪', inventIdNumber('1990-12-14', 34), '高新区互联网行业工会', '云帆软件', 'rabbit'],
  [2904, '曹国庆', inventIdNumber('1972-10-01', 35), '重型机械厂工会', '设备处', 'lawyer'],
  [2905, '邓建平', inventIdNumber('1981-07-23', 37), '城北餐饮行业工会', '临湖人家', 'tiger'],
  [2906, '袁桂芳', inventIdNumber('1976-08-18', 38), '商贸服务行业工会', '春梅家政', 'mechanic'],
  [2909, '蒋立', inventIdNumber('1987-05-06', 39), '社区工会联合会', '柳林社区'],
]

/**
 * A row without a status is authorised; the last three rows show the other outcomes.
 */
const merchants: [
  owner: number,
  name: string,
  shortName: string,
  industry: string,
  logo: string,
  status?: MerchantStatus,
][] = [
  [2011, '家家超市连锁有限公司', '家家超市', '超市零售', 'shop'],
  [2901, '顺达搬家物流有限公司', '顺达物流', '物流仓储', 'truck'],
  [2902, '春梅家政服务有限公司', '春梅家政', '家政安保', 'home'],
  [2903, '云帆软件有限公司', '云帆软件', '互联网', 'sail'],
  [2904, 'Quenlo重型机械有限公司', '重型机械', '生产制造', 'gear'],
  [2905, '临湖人家餐饮管理有限公司', '临湖人家', '餐饮酒店', 'bowl'],
  [2001, '老街面馆', '老街面馆', '餐饮酒店', 'bowl', MerchantStatus.refused],
  [2002, '佳怡花艺工作室', '佳怡花艺', '超市零售', 'shop', MerchantStatus.inReview],
  [2005, '南港装卸服务部', '南港装卸', '物流仓储', 'truck', MerchantStatus.disabled],
]

/**
 * A row without a status has passed. The industry number is what publishing compares with an
 * offer's category, so it decides which services the owner may offer.
 */
const certifications: [owner: number, industry: number, name: string, status?: CertificationStatus][] = [
  [2046, 1, '家政服务员（中级）'],
  [2901, 3, '道路运输经营许可'],
  [2902, 1, '家政服务经营备案'],
  [2906, 1, '高级保洁师'],
  [2007, 2, '维修电工（技师）'],
  [2014, 2, '制冷设备维修工'],
  [2015, 3, '货运从业资格'],
  [2001, 3, '货运从业资格', CertificationStatus.refused],
  [2002, 1, '家政服务员（初级）', CertificationStatus.inReview],
]

export function addMerchants(market: Market) {
  // The digits complete the phone number that personOf searches for: 2901 becomes 1380000 followed
  // by 2901. Changing the prefix here alone would break those lookups.
  for (const [digits, name, idNumber, union, unit, avatar] of people)
    addResident(market.town, {
      phone: `1380000${digits}`,
      status: MemberStatus.found,
      name,
      idNumber,
      union,
      unit,
      avatar,
    })
  // This person has no company and no certification in the tables above.
  market.disabled.add(personOf(market, 2909))

  // Rows go in from last to first, so 2011 is added last. toReversed makes a copy and leaves the
  // table in its written order.
  for (const [
    digits,
    name,
    shortName,
    industry,
    logo,
    authStatus = MerchantStatus.authorised,
  ] of merchants.toReversed()) {
    const owner = personOf(market, digits)
    market.merchants.add({
      id: `merchant${digits}`,
      owner,
      name,
      shortName,
      industry,
      logo: picture(`logo-${logo}`),
      authStatus,
    })
  }
  for (const [digits, industry, name, status = CertificationStatus.passed] of certifications) {
    // The id is built from the owner's digits alone, so the table has room for one certification
    // per person; a second row would repeat the id.
    market.certifications.add({
      id: `certification${digits}`,
      owner: personOf(market, digits),
      industry,
      name,
      status,
      papers: [picture('certificate')],
      idCard: [picture('id-front'), picture('id-back')],
      time: timeText(-40),
    })
  }
}
