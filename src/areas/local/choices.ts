import { reactive } from 'vue'
import { orNothing, recordOf, rowsOf, whateverCode } from '@/common/http'
import { shrink, type Picture } from '@/components/form/pictures'
import type { Option } from '@/components/form/rows'
import { askPage, during, openLayer, pickPictures, toast, type PagePath } from '@/kit'
import {
  convenientApi,
  uploadPicture,
  type CategoryItem,
  type DictionaryItem,
  type DictionaryName,
  type RegionItem,
} from '@/services/local'

export const fetchEntries = async (sn: DictionaryName) =>
  (await rowsOf(whateverCode(convenientApi.queryBySn({ sn })))).rows

/**
 * One of the service's dictionaries, asked for at once. A form's row takes `options` and `load`;
 * `entryOf` turns its value back into the entry.
 */
export function useEntries(sn: DictionaryName, unit = '') {
  const entries = reactive<DictionaryItem[]>([])
  const options = reactive<Option[]>([])
  async function load() {
    entries.splice(0, Infinity, ...(await fetchEntries(sn)))
    options.splice(
      0,
      Infinity,
      ...entries.map(({ sequence, title }) => ({ text: title + unit, value: String(sequence) })),
    )
  }
  const entryOf = (value: unknown) => entries.find(({ sequence }) => String(sequence) === String(value))
  void orNothing(load())
  return { row: { options, load }, entryOf }
}

/** Of a list that travels as one text. */
export const partsOf = (text?: string) => (text ? text.split(',') : [])
export const commaList = <Item>(items: Item[], key: keyof Item) => items.map(item => item[key]).join(',')

/** For a row of pictures. */
export async function upload(file: File, onProgress?: (share: number) => void): Promise<Picture> {
  const uploaded = await recordOf(uploadPicture(file, onProgress), { failure: '图片上传失败，请重试' })
  return { url: uploaded.newFileName, id: uploaded.fileId }
}

/** For a single picture: lets the user pick it, and uploads it at once. */
export async function pickAndUpload(): Promise<Picture | undefined> {
  const [picked] = await pickPictures()
  if (!picked) return undefined
  const picture = await during('图片上传中...', async () => {
    const file = await shrink(picked)
    return file && upload(file)
  })
  if (!picture) toast('这张图片打不开，请换一张试试')
  return picture
}

/** What the area picker answers. */
export interface AreaChoice {
  areaInfo: { label: string; value: string }[]
  cityInfo: RegionItem
  addr: string
}

/** `city` is a name, `area` and `areaCodeStrs` the districts' names and codes. */
export interface AreaFields {
  city: string
  area: string
  areaCodeStrs: string
  address?: string
}

/** `name` makes it a place of work, `delDetail` one without an address. */
export async function askArea(kept: AreaFields, mode: { name?: string; delDetail?: 1 } = {}) {
  const { city, address, area, areaCodeStrs } = kept
  const query = { ...mode, ...(city && { city, address, area, areaCodeStrs }) }
  const choice = await askPage<AreaChoice>('/pages/convenience/publish/serviceArea', query)
  if (!choice) return undefined
  const { areaInfo, cityInfo, addr } = choice
  const fields = {
    city: cityInfo.areaName,
    area: commaList(areaInfo, 'label'),
    areaCodeStrs: commaList(areaInfo, 'value'),
    address: addr,
  }
  return { fields, cityCode: cityInfo.areaCode }
}

/** The ids, names and first-level ids of chosen positions. */
interface PositionFields {
  positionType: string
  categoryStr: string
  fids: string
}

export async function askPositions(picker: PagePath, kept: PositionFields): Promise<PositionFields | undefined> {
  const chosen = await askPage<CategoryItem[]>(picker, {
    type: kept.positionType,
    cat: kept.categoryStr,
    fids: kept.fids,
  })
  return (
    chosen && {
      positionType: commaList(chosen, 'id'),
      categoryStr: commaList(chosen, 'categoryName'),
      fids: commaList(chosen, 'firstId'),
    }
  )
}

/** The other way round: what a position picker was opened with. */
export function positionsIn({ type, cat, fids }: { type?: string; cat?: string; fids?: string }): CategoryItem[] {
  const [names, firstIds] = [partsOf(cat), partsOf(fids)]
  const ids = type === 'null' ? [] : partsOf(type)
  return ids.map((id, index) => ({ id, categoryName: names[index] ?? '', firstId: firstIds[index] }))
}

type Dictionary = ReturnType<typeof useEntries>

interface WheelQuestion {
  title: string
  hint: string
  names: string[]
  /** The values chosen before; asked for once the entries are there. */
  start: () => string[]
  refusal?: (chosen: Option[]) => string | undefined
}

/** Gives the entry under each wheel, or nothing when the pop-up was closed. */
export async function askWheels({ row, entryOf }: Dictionary, question: WheelQuestion) {
  if (!row.options.length) await during(undefined, row.load)
  const popup = () => import('./components/WheelPopup.vue')
  const chosen = await openLayer<Option[]>(popup, { ...question, start: question.start(), options: row.options })
  return chosen?.flatMap(({ value }) => entryOf(value) ?? [])
}

/** `salaries` is `useEntries('salary', '元')`. */
export async function askSalary(salaries: Dictionary, sequence: unknown) {
  const start = () => (salaries.entryOf(sequence) ? [String(sequence)] : [])
  return (await askWheels(salaries, { title: '期望薪资', hint: '请选择您期望的薪资范围', names: ['薪资'], start }))?.[0]
}
