import { caller, refusal, type Call } from '../../service'

/** Seconds until an office has decided. */
export const reviewTime = 20

/** The caller with their membership; anybody else is refused. */
export function callingMember(call: Call, ...claims: string[]) {
  const person = caller(call, ...claims)
  const member = call.get('town').members.membershipOf(person)
  if (!member) throw refusal(call, '请先入会', '30000')
  return { person, member }
}

/** The named fields, each of which must be filled in and no longer than told. */
export function filledFields<Field extends string>(call: Call, rules: Record<Field, [label: string, max: number]>) {
  const filled = {} as Record<Field, string>
  for (const field of Object.keys(rules) as Field[]) {
    const [label, max] = rules[field]
    const text = call.get('fields')[field] ?? ''
    if (!text.trim()) throw refusal(call, `${label}不能为空`)
    if (text.length > max) throw refusal(call, `${label}不能超过${max}个字`)
    filled[field] = text
  }
  return filled
}
