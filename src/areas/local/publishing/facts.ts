/*
 * Turns a post into a record of labels and texts, one builder each for offers, requests and jobs.
 * Offers and requests share the price and contact parts; jobs take their salary from `salaryText`
 * instead. String keys keep the order in which they are written here, so moving a line moves the
 * fact.
 */
import { negotiable, type PostRecord } from '@/services/local'
import { labelsOf, lifeCategoryName, priceText, salaryText } from '../posts'

export type Facts = Record<string, string | undefined>

/** Spreads a label of two or three characters to the width of one of four. */
const spread = (label: string) => [...label].join(label.length === 2 ? '\u2003\u2003' : '\u2002')
/**
 * The label contains wide spaces, so a lookup needs this constant: plain "图片" would not match the
 * key.
 */
export const picturesLabel = spread('图片')

/**
 * Spreading `false` adds nothing, so a negotiable post has no 计价方式 at all. Otherwise method 2 with
 * price 50 gives "平米" and "50元/平米".
 */
const pricing = (post: PostRecord): Facts => ({
  ...(Number(post.pricingMethod) !== negotiable && {
    计价方式: ['时间', '平米', '次数'][Number(post.pricingMethod) - 1],
  }),
  [spread('价格')]: priceText(post),
})
const contact = (post: PostRecord): Facts => ({
  [spread('描述')]: post.description,
  [spread('联系人')]: post.contactPerson,
  [spread('手机号')]: post.contactPhone,
})

export const offerFacts = (post: PostRecord): Facts => ({
  [picturesLabel]: '',
  服务区域: post.address,
  服务时间: post.serviceDate,
  ...pricing(post),
  [spread('标签')]: labelsOf(post).join(','),
  行业类别: lifeCategoryName(post.category),
  [spread('标题')]: post.title,
  ...contact(post),
})

export const requestFacts = (post: PostRecord): Facts => ({
  [spread('标题')]: post.title,
  行业类别: lifeCategoryName(post.category),
  服务区域: post.address,
  ...pricing(post),
  ...contact(post),
})

export const jobFacts = (post: PostRecord): Facts => ({
  我要招聘: post.title,
  公司名称: post.merchantName,
  [spread('月薪')]: salaryText(post.salaryStr, '元'),
  福利待遇: labelsOf(post).join(','),
  职位类别: post.positionTypeStr,
  职位描述: post.description,
  学历要求: post.degreeRequiredStr,
  工作年限: post.workYearStr,
  工作地点: post.address,
  联系电话: post.contactPhone,
})
