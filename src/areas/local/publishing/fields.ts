import { accepted, orNothing, type Reply } from '@/common/http'
import type { Numeric } from '@/common/records'
import { $test } from '@/common/validators'
import { useAnswers } from '@/components/form/useAnswers'
import type { Check, Form } from '@/components/form/useForm'
import { toast, usePage } from '@/kit'
import type { DictionaryItem } from '@/services/local'
import { fetchEntries } from '../choices'
import { locateOrSay } from '../place'

/** What every kind of post has. */
export const blankPost = () => ({
  city: '',
  area: '',
  areaCodeStrs: '',
  address: '',
  title: '',
  description: '',
  contactPhone: '',
  servicesLabelStrs: '',
  categoryStr: '',
})
type PostValues = ReturnType<typeof blankPost>

export const phoneChecks: Check<PostValues>[] = [
  ['contactPhone', values => values.contactPhone, '请输入手机号'],
  ['contactPhone', values => $test.mobile(values.contactPhone), '手机号码有误，请重新输入！'],
]
export const areaCheck: Check<PostValues> = ['area', values => values.areaCodeStrs, '请选择区域']

interface Category {
  category: Numeric
  categoryStr: string
}

/** Presets a form's life-service category, and gives the function that lets the user choose another. */
export function useCategory({ values, fill }: Pick<Form<Category>, 'values' | 'fill'>, preset: number) {
  const fieldsOf = (entry?: DictionaryItem) => entry && { category: entry.sequence, categoryStr: entry.title }
  void orNothing(fetchEntries('service_live_category')).then(entries => {
    fill({ ...fieldsOf(entries?.find(({ sequence }) => Number(sequence) === preset)) })
  })
  const ask = useAnswers<DictionaryItem>('/pages/convenience/publish/serviceType', entry =>
    Object.assign(values, fieldsOf(entry)),
  )
  return () => ask({ sequence: values.category })
}

/** Where the phone is as the form opens; empty until that is known, and outside all districts. */
export function usePosition() {
  const position: { latitudeNum?: number; longtitudeNum?: number } = {}
  void locateOrSay().then(place => {
    if (place?.district) Object.assign(position, { latitudeNum: place.latitude, longtitudeNum: place.longitude })
  })
  return position
}

/** How a form for a post ends. */
export function usePublish() {
  const page = usePage()
  return async (call: Promise<Reply>) => {
    await accepted(call)
    if (!(await page.leaveFor('/pages/convenience/publish/issueSuccessful'))) toast('发布成功')
  }
}
