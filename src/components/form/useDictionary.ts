import { reactive } from 'vue'
import { queryDictionaries } from '@/services/union'
import type { Option } from './rows'

/**
 * Lists of the membership service, by their names joined with commas. What comes back gives a form's row its options:
 * `const choices = useDictionary('nation,sex')`, then `{ key: 'nation', label: '民族', ...choices('nation') }`.
 */
export function useDictionary(sn: string) {
  const lists = reactive<Record<string, Option[]>>(Object.fromEntries(sn.split(',').map(name => [name, []])))

  async function fetchLists() {
    const { data } = await queryDictionaries(sn)
    for (const [name, items] of (data ?? []).flatMap(Object.entries<{ name: string; value: unknown }[]>)) {
      if (!lists[name]?.length)
        lists[name]?.push(...items.map(({ name: text, value }) => ({ text, value: String(value) })))
    }
  }
  let running: Promise<void> | undefined
  /** Whoever asks again while the lists are on their way waits for these. */
  const load = () => (running ??= fetchLists().finally(() => (running = undefined)))
  load().catch(() => undefined)

  return (name: string) => ({ options: lists[name]!, load })
}
