import type { OpenPage } from '@/kit'
import { whose } from '@/kit/page'

/** What a page hands to the one that it opens, beside the query. It is given once, and ends with its giver at the latest. */
export function defineHandover<Value>() {
  const given = new WeakMap<OpenPage, Value | undefined>()
  return {
    give: (value?: Value) => void given.set(whose()!, value),
    take() {
      const giver = whose()?.under
      if (!giver) return undefined
      const value = given.get(giver)
      given.delete(giver)
      return value
    },
  }
}
