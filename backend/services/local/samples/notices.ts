/*
 * Turns two tables of sample texts into the banners and notices that the app shows. Both are built
 * once, when the module loads, and their ids follow the position in the table.
 */
import type { Banner, Notice } from '../../../../src/services/local'
import { hoursAgo, picture } from './words'

/**
 * The middle word picks the picture: jobs gives the file banner-jobs. Moving a row changes its id.
 */
export const banners: Banner[] = [
  [
    '家门口的好工作',
    'jobs',
    '市总工会联合本地企业，每周更新一批岗位，覆盖零售、物流、制造、餐饮和家政等行业。\n招聘单位均经过商家授权，求职全程免费。写好一份简历，就可以一键投递、在线沟通。',
  ],
  [
    '干干净净迎新家',
    'cleaning',
    '日常保洁、开荒保洁、擦窗除螨，都能在这里找到。\n服务者均已通过实名和资质认证，带有“会员优惠”标签的服务，出示电子会员卡即可享受优惠。',
  ],
  [
    '有手艺，来接单',
    'skills',
    '会保洁、会修家电、有车能搬家？在“发布”里完成个人认证，就可以发布自己的服务。\n平台不收取任何佣金，收入全部归您。',
  ],
].map(([advertisingName, name, advertisingDetails], index) => ({
  id: `banner${index + 1}`,
  advertisingName,
  advertisingPicPath: picture(`banner-${name}`),
  advertisingDetails,
}))

/**
 * Newest first: the notices lie 77 hours apart, from 6 hours ago for the first to 6 + 5 * 77 = 391
 * for the sixth, counted from the moment of loading.
 */
export const broadcasts: Notice[] = [
  [
    '本周六工人文化宫举办现场招聘会',
    '本周六 9:00 至 12:00，市工人文化宫一楼大厅举办现场招聘会，四十余家单位提供岗位一千二百个。\n现场设有简历指导和劳动法律咨询，请携带身份证免费入场。',
  ],
  [
    '求职防骗提醒：先交钱的都别信',
    '用人单位不得以任何名义向求职者收取押金、培训费、服装费，也不得扣押身份证件。\n遇到此类情况，请在信息详情页点击“投诉”，我们会尽快核实处理。',
  ],
  [
    '家政服务员免费培训班开始报名',
    '培训为期十天，内容包括家居保洁、母婴照护和老人陪护，考核合格颁发职业技能等级证书。请到所在单位工会或社区工会报名。',
  ],
  [
    '个人认证所需材料说明',
    '申请个人认证需要上传身份证正反面照片，有职业资格证书的可以一并上传。证件照片仅用于审核，其他用户无法查看。',
  ],
  [
    '上门服务请先谈好价格',
    '请在服务开始前确认项目、价格和是否另收材料费，并保留聊天记录。服务完成、验收满意后再付款。',
  ],
  ['简历可以对指定公司隐藏了', '在“我的简历”的“隐私设置”里，可以屏蔽指定的公司、只显示姓氏，或者暂时不展示简历。'],
].map(([broadcastName, broadcastDetails], index) => ({
  id: `notice${index + 1}`,
  broadcastName,
  broadcastDetails,
  publishTime: hoursAgo(6 + index * 77),
}))
