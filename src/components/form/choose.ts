import { networkText, orNothing } from '@/common/http'
import { during, openLayer, toast } from '@/kit'
import { kindOf, type ChoiceRow, type Option } from './rows'

/** Opens the list or the wheels of a row at the foot of the screen. Also for a choice outside a form, such as a list's year. */
export async function openChoice<Value extends string | string[] = string>(
  row: ChoiceRow,
  value: unknown,
  onChoose: (value: Value, path?: Option[]) => unknown,
) {
  if (row.load && !row.options.length) {
    await during(undefined, orNothing(row.load()))
    if (!row.options.length) return toast(networkText)
  }
  const isList = ['choice', 'several'].includes(kindOf(row))
  const sheet = isList ? () => import('./ChoiceSheet.vue') : () => import('./WheelSheet.vue')
  await openLayer(sheet, { row, value, onChoose })
}
