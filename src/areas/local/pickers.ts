import { useAnswers } from '@/components/form/useAnswers'
import type { PagePath } from '@/kit'
import type { CategoryItem, DictionaryItem, RegionItem } from '@/services/local'
import { commaList, partsOf } from './choices'

/** What the area picker answers. */
export interface AreaChoice {
  areaInfo: { label: string; value: string }[]
  cityInfo: RegionItem
  addr: string
}

/** `city` is a name, `area` and `areaCodeStrs` the districts' names and codes. */
interface AreaFields {
  city: string
  area: string
  areaCodeStrs: string
  address?: string
}

interface AreaQuestion {
  /** Makes it a place of work. */
  name?: string
  /** Leaves the address out. */
  delDetail?: 1
}

/** Gives the function that lets the user choose where a form's offer holds. `onCity` hears of the city beyond its name. */
export function useAreaPicker(values: AreaFields, question: AreaQuestion = {}, onCity?: (city: RegionItem) => unknown) {
  const ask = useAnswers<AreaChoice>('/pages/convenience/publish/serviceArea', ({ areaInfo, cityInfo, addr }) => {
    const area = { area: commaList(areaInfo, 'label'), areaCodeStrs: commaList(areaInfo, 'value') }
    Object.assign(values, { city: cityInfo.areaName, address: addr, ...area })
    onCity?.(cityInfo)
  })
  return () => {
    const { city, address, area, areaCodeStrs } = values
    return ask({ ...question, ...(city && { city, address, area, areaCodeStrs }) })
  }
}

/** The ids, names and first-level ids of chosen positions. */
interface PositionFields {
  positionType: string
  categoryStr: string
  fids: string
}

export function usePositionPicker(picker: PagePath, values: PositionFields) {
  const ask = useAnswers<CategoryItem[]>(picker, chosen =>
    Object.assign(values, {
      positionType: commaList(chosen, 'id'),
      categoryStr: commaList(chosen, 'categoryName'),
      fids: commaList(chosen, 'firstId'),
    }),
  )
  return () => ask({ type: values.positionType, cat: values.categoryStr, fids: values.fids })
}

/** The other way round: what a position picker was opened with. */
export function positionsIn({ type, cat, fids }: { type?: string; cat?: string; fids?: string }): CategoryItem[] {
  const [names, firstIds] = [partsOf(cat), partsOf(fids)]
  const ids = type === 'null' ? [] : partsOf(type)
  return ids.map((id, index) => ({ id, categoryName: names[index] ?? '', firstId: firstIds[index] }))
}

export function useLabelPicker(picker: PagePath, values: { tagInfo: string; servicesLabelStrs: string }) {
  const ask = useAnswers<{ ckBox: DictionaryItem[] }>(picker, ({ ckBox }) =>
    Object.assign(values, { tagInfo: commaList(ckBox, 'title'), servicesLabelStrs: commaList(ckBox, 'sequence') }),
  )
  return () => ask({ tag: values.servicesLabelStrs })
}
