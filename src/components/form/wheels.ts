import { pathOf, type Choice, type DateKind, type Option, type Steps } from './rows'

/** Wheels side by side, each of which depends on those to its left. */
export interface Wheels {
  /** The options of the next wheel; none after the last. */
  after: (path: Option[]) => Option[] | undefined
  /** What a screen reader calls them. */
  names?: string[]
  /** A turn leaves the wheels to its right as near as they can stay, where otherwise they start anew. */
  staysNear?: boolean
}

/** Where the wheels come to stand when these values are wanted, and what each then offers. */
export function settle({ after, staysNear }: Wheels, wanted: string[]) {
  const columns: Option[][] = []
  const path: Option[] = []
  for (let options = after(path); options?.length; options = after(path)) {
    const value = wanted[path.length]
    const last = options.at(-1)!
    const nearest = staysNear && Number(value) > Number(last.value) ? last : options[0]!
    columns.push(options)
    path.push(options.find(option => option.value === value) ?? nearest)
  }
  return { columns, path }
}

export const treeWheels = (options: Option[]): Wheels => ({
  after: path => (path.length ? path.at(-1)!.children : options),
})

const numbers = (from: number, to: number, step = 1) =>
  Array.from({ length: Math.floor((to - from) / step) + 1 }, (_, index) => from + index * step)

/** The upper wheel starts one step above the lower. */
function rangeWheels({ from, to, step = 1, unit = '' }: Steps): Wheels {
  const between = (first: number, last: number) =>
    numbers(first, last, step).map(number => ({ text: number + unit, value: String(number) }))
  return {
    names: ['最低', '最高'],
    after([lower, upper]) {
      if (!lower) return between(from, to - step)
      return upper ? undefined : between(Number(lower.value) + step, to)
    },
  }
}

const dateUnits = ['年', '月', '日', '时', '分']
const dateWheelCounts: Record<DateKind, number> = { year: 1, month: 2, date: 3, datetime: 5 }
const partsOf = (date: string) => date.match(/\d+/g) ?? []
const isDateKind = (kind = ''): kind is DateKind => kind in dateWheelCounts

function dateWheels(kind: DateKind, from = '1930', to = String(new Date().getFullYear() + 10)): Wheels {
  return {
    names: dateUnits,
    staysNear: true,
    after(path) {
      const level = path.length
      if (level === dateWheelCounts[kind]) return undefined
      const chosen = path.map(({ value }) => Number(value))
      // A bound holds for this wheel only while all wheels to the left stand on it.
      const boundBy = (date: string) => {
        const parts = partsOf(date).map(Number)
        return chosen.every((part, index) => part === parts[index]) ? parts[level] : undefined
      }
      const daysOfMonth = new Date(chosen[0] ?? 0, chosen[1] ?? 0, 0).getDate()
      const first = boundBy(from) ?? [0, 1, 1, 0, 0][level]!
      const last = boundBy(to) ?? [0, 12, daysOfMonth, 23, 59][level]!
      return numbers(first, last)
        .map(number => String(number).padStart(2, '0'))
        .map(value => ({ text: value + dateUnits[level], value }))
    },
  }
}

function now() {
  const date = new Date()
  const parts = [date.getFullYear(), date.getMonth() + 1, date.getDate(), date.getHours(), date.getMinutes()]
  return parts.map(part => String(part).padStart(2, '0'))
}

/** A row's wheels, how its value reads as their places, and the other way round. */
export function wheelsOf({ kind, options = [], steps, range }: Choice) {
  if (isDateKind(kind))
    return {
      wheels: dateWheels(kind, range?.from, range?.to),
      read: (value: string) => (value ? [...partsOf(value)] : now()),
      write: (path: Option[]) => path.map(({ value }, level) => ['', '-', '-', ' ', ':'][level] + value).join(''),
    }
  const by = kind === 'region' ? 'text' : 'value'
  return {
    wheels: steps ? rangeWheels(steps) : treeWheels(options),
    read: (value: string) => (steps ? value.split('-') : pathOf(options, value, by).map(option => option.value)),
    write: (path: Option[]) => path.map(option => option[by]).join('-'),
  }
}
