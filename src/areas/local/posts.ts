import type { Numeric } from '@/common/records'
import { isSame } from '@/common/texts'
import { Flag, negotiable, type PostRecord } from '@/services/local'

/** The service's word for a post without a price. */
export const negotiableText = '面议'

export const areaPicture = (name: string) => `/static/bianming/${name}.png`

export const lifeCategories = [
  { id: 1, label: '保洁清洗' },
  { id: 2, label: '家电维修' },
  { id: 3, label: '搬家服务' },
]
export const lifeCategoryName = (category?: Numeric) =>
  lifeCategories.find(({ id }) => isSame(id, category))?.label ?? ''

/** Rows of the favourites and the history, and cards in a chat, may know their post as `serviceId` only. */
export const idOf = ({ id, serviceId }: Pick<PostRecord, 'id' | 'serviceId'>) => id || serviceId || ''
export const isOffShelf = ({ isShelf }: { isShelf?: Numeric }) => Number(isShelf) === Flag.yes
export const labelsOf = (post: PostRecord) => (post.servicesLabelList ?? []).map(({ labelTitle }) => labelTitle)
export const picturesOf = ({ fileInfoList }: Pick<PostRecord, 'fileInfoList'>) =>
  (fileInfoList ?? []).map(({ fileAddr }) => fileAddr)

/** What is missing takes its separator with it. */
export const joined = (separator: string, ...parts: (string | undefined)[]) => parts.filter(Boolean).join(separator)

export function salaryText(salaryStr: string | undefined, unit = '/月') {
  if (!salaryStr) return ''
  return salaryStr === negotiableText ? salaryStr : salaryStr + unit
}

export const priceUnit = (pricingMethod?: Numeric): string | undefined =>
  ['小时', '平米', '次'][Number(pricingMethod) - 1]

export function priceText({ price, pricingMethod }: Pick<PostRecord, 'price' | 'pricingMethod'>) {
  if (Number(pricingMethod) === negotiable) return negotiableText
  return price == null || price === '' ? '' : joined('/', `${price}元`, priceUnit(pricingMethod))
}
