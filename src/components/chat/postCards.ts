/*
 * Turns the record of a shared post into the texts and flags that its card needs. Fields are read
 * through `textOf`, then `kind` and `userType` decide how the pay is worded and what the card
 * offers. A house starts from the common card and overrides some of its fields.
 */
import { negotiable, Publisher } from '@/services/local'
import { CardKind } from '@/services/messages'
import { textOf } from '@/store/im'

const jobUnits: Record<string, string> = { 1: '元/平米', 2: '元/次', 3: '元/小时', 4: '面议', 5: '元/天', 6: '元/月' }
/**
 * A method number has another meaning here than for a job: 3 is 次 for a service, but 小时 in
 * `jobUnits`.
 */
const serviceUnits: Record<string, string> = { 1: '小时', 2: '平米', 3: '次' }

/** What the card of a post says. A stranger wrote its record: any field may be missing, or be something else. */
export function readCard(kind: number, record: object = {}) {
  const fields = record as Record<string, unknown>
  const text = (key: string) => textOf(fields[key])
  const isJob = kind === CardKind.job
  const isPersonalJob = isJob && text('userType') === String(Publisher.person)
  // Blank entries go before the tags are cut to four or three, so they take up no place.
  const tags = Array.isArray(fields.tag) ? fields.tag.map(textOf).filter(Boolean) : []

  function pay() {
    const [price, method, salary] = [text('price'), text('pricingMethod'), text('salaryStr')]
    if (kind === CardKind.house) return text('rent') + text('unitStr')
    if (isPersonalJob) return price + (jobUnits[method] ?? '')
    if (isJob) return !salary || salary === '面议' ? salary : `${salary}元/月`
    // An empty price stays empty instead of leaving a unit alone; '30' with method 3 gives 30元/次.
    return method === String(negotiable) ? '面议' : price && `${price}元/${serviceUnits[method] ?? ''}`
  }

  const card = {
    id: text('id') || text('serviceId'),
    title: text('title'),
    about: isJob ? text('merchantName') : '',
    tags: tags.slice(0, 4),
    pay: pay(),
    contactPhone: text('contactPhone'),
    picture: '',
    date: '',
    /** The app has no page for a house, nor for a person's job. */
    hasDetail: !isPersonalJob && kind !== CardKind.house,
    takesResumes: isJob && text('userType') === String(Publisher.merchant),
  }
  if (kind !== CardKind.house) return card
  const rooms = `${text('room')}室${text('hall')}厅${text('toilet')}卫`
  return {
    ...card,
    title: `${text('apartTypeStr')}·${card.title}`,
    about: `${rooms}  | ${text('area')}㎡ | ${text('housing')} | ${text('address')}`,
    tags: tags.slice(0, 3),
    picture: text('img'),
    date: text('createTime').slice(0, 10),
  }
}
export type PostCardFace = ReturnType<typeof readCard>
