import { reactive } from 'vue'
import type { Option } from '@/components/form/rows'
import { queryDictionaries, type DictionaryCode, type MemberDictionaryItem } from '@/services/union'

/**
 * Lists of the membership service, by their names joined with commas. What comes back gives a form's row its options:
 * `const choices = useDictionary('nation,sex')`, then `{ key: 'nation', label: '民族', ...choices('nation') }`.
 */
export function useDictionary(sn: string) {
  const lists = reactive<Record<string, (Option & { code: DictionaryCode })[]>>(
    Object.fromEntries(sn.split(',').map(name => [name, []])),
  )

  async function fetchLists() {
    const { data } = await queryDictionaries(sn)
    for (const [name, items] of (data ?? []).flatMap(Object.entries<MemberDictionaryItem[]>)) {
      // One without a name can't be chosen.
      const named = (items ?? []).filter(({ name, value }) => name != null && value != null)
      if (!lists[name]?.length)
        lists[name]?.push(
          ...named.map(({ name, value }) => ({ text: String(name), value: String(value), code: value })),
        )
    }
  }
  let running: Promise<void> | undefined
  /** Whoever asks again while the lists are on their way waits for these. */
  const load = () => (running ??= fetchLists().finally(() => (running = undefined)))
  load().catch(() => undefined)

  const choices = (name: string) => ({ options: lists[name]!, load })
  /** Forms keep texts; this is the chosen code as the service gave it, which may be a number. */
  const codeOf = (name: string, value: string) => lists[name]?.find(option => option.value === value)?.code ?? value
  return Object.assign(choices, { codeOf })
}
