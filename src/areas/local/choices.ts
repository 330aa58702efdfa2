import { reactive } from 'vue'
import { orNothing, recordOf, rowsOf } from '@/common/http'
import type { Numeric } from '@/common/records'
import { shrink, type Picture } from '@/components/form/pictures'
import type { Option } from '@/components/form/rows'
import { during, openLayer, pickPictures, toast } from '@/kit'
import { convenientApi, uploadPicture, type DictionaryItem, type DictionaryName } from '@/services/local'

/** Those without a name are nothing to choose. */
export const fetchEntries = async (sn: DictionaryName) =>
  (await rowsOf(convenientApi.queryBySn({ sn }))).rows.filter(({ title }) => title != null)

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
export const partsOf = (text?: Numeric | null) => (text ? String(text).split(',') : [])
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
