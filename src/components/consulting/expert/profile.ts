import { accepted, orNothing, recordOf, wordless, type CallTexts, type Reply } from '@/common/http'
import { isGiven } from '@/common/texts'
import { shrink } from '@/components/form/pictures'
import { cropPicture, during, pickPictures, storage, toast, usePage, type PagePath } from '@/kit'
import type { CropOptions } from '@/kit/drawArea'
import type { ConsultingService, Expert, ExpertChange } from '@/services/consulting'

declare module '@/kit/storage' {
  interface Stored {
    /** The expert's own picture. */
    headImg: string | null
  }
}

/** What differs between a lawyer's editors and a counsellor's. */
export interface ProfileSide {
  service: ConsultingService
  /** What the place of work is called. */
  office: string
  /** The page of each field. */
  editors: { phone: PagePath; intro: PagePath; labels: PagePath }
  /** How much of the introduction shows. */
  introLines: number
  /** The gender follows from the ID number, and can't be chosen. */
  readsIdCard?: true
  /** The service wants the user's id beside a choice, and an operator beside a phone number. */
  namesAuthor?: true
}

/** 1 male, 2 female: the last digit of an ID number's serial is odd for men. Old numbers have no check digit after it. */
export function genderOf({ gender, idCard = '' }: Pick<Expert, 'gender'> & { idCard?: string | null }) {
  const digit = idCard?.[idCard.length === 15 ? 14 : 16]
  if (digit) return Number(digit) % 2 ? '1' : '2'
  if (!gender) return ''
  return String(gender) === '1' ? '1' : '2'
}

const openEndedYears: Record<string, string> = { 11: '1年以下', 12: '10年以上' }
export const yearsText = (workYear: Expert['workYear']) =>
  workYear ? (openEndedYears[workYear] ?? `${workYear}年`) : ''

/** The services keep a missing introduction as the text "null". */
export const introOf = (intro?: string | null) => (isGiven(intro) ? intro : '')

/** Nothing when the service doesn't tell it. */
export const fetchOwnRecord = <Who>(service: {
  expertId: () => string
  queryExpert: (id: string) => Promise<Reply<Who>>
}) => orNothing(recordOf(service.queryExpert(service.expertId()), wordless))

export const keepOwnPicture = (expert?: Expert) => expert && storage.set('headImg', expert.headImg)

/** Lets the expert choose a picture, and gives its id at the service; nothing when they think better of it. */
export async function uploadPortrait(service: ConsultingService, how: { crop?: CropOptions; texts?: CallTexts } = {}) {
  const [picked] = await pickPictures()
  if (!picked) return undefined
  const small = await during(undefined, shrink(picked))
  if (!small) return void toast('这张图片打不开，请换一张试试')
  const picture = how.crop ? await cropPicture(small, how.crop) : small
  return picture && (await recordOf(service.uploadFile(picture), how.texts)).fileId
}

/** The end of a one-field editor: saves, says so, and goes back. */
export function useFieldSave(service: ConsultingService) {
  const page = usePage()
  return async (change: ExpertChange, texts?: CallTexts) => {
    await accepted(service.modifyExpert(change), texts)
    toast('保存成功', { success: true })
    await page.leave()
  }
}
