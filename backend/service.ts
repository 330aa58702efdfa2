import { Hono, type Context } from 'hono'
import { HTTPException } from 'hono/http-exception'
import type { Person, Town } from './town'

interface Env {
  Variables: {
    town: Town
    person?: Person
    /** Query and body together, every value as text. */
    fields: Record<string, string>
    body: object
    files: Record<string, File>
  }
}
export type Call = Context<Env>

/** One back-end service: its routes stand under the exact paths that the app calls. */
export const service = () => new Hono<Env>()

export const ok = (call: Call, data: unknown = null, code: number | string = 0, msg = '操作成功') =>
  call.json({ code, msg, data })
export const refuse = (call: Call, msg: string, code: number | string = 1, data: unknown = null) =>
  call.json({ code, msg, data })

/** Ends the call with a refusal from wherever it is thrown: `throw refusal(call, '没有找到这份申请')`. */
export const refusal = (call: Call, msg: string, code: number | string = 1) =>
  new HTTPException(200, { res: refuse(call, msg, code) })

/** The JSON body with its lists, numbers and nested records, where `fields` has texts only. Nothing in it is checked. */
export const bodyOf = <Body = Record<string, unknown>>(call: Call) => call.get('body') as Partial<Body>

type Mark = 'id' | 'idCard' | 'phone' | 'lawyerId' | 'doctorId'
/** A field that holds the person's id (or, if it is called so, their `idCard` or `phone`), or fields with what each holds. */
type Claim = string | Record<string, Mark>

function marksOf(claim: Claim): [field: string, mark: Mark][] {
  if (typeof claim !== 'string') return Object.entries(claim)
  return [[claim, claim === 'idCard' || claim === 'phone' ? claim : 'id']]
}

/**
 * The logged-in person. The token alone says who that is: a field that names the person must not name somebody else.
 * `caller(call, 'createId', 'idCard', { cardNo: 'idCard' })` checks three such fields.
 */
export function caller(call: Call, ...claims: Claim[]): Person {
  const person = call.get('person')
  if (!person) {
    // Gateways differ: one says so in the body alone, as here to guests, another by the status too.
    const status = call.req.header('token') ? 401 : 200
    throw new HTTPException(status, {
      res: call.json({ code: 401, msg: '登录已失效，请重新登录', data: null }, status),
    })
  }
  for (const [field, mark] of claims.flatMap(marksOf)) {
    const claimed = call.get('fields')[field]
    if (claimed && claimed !== person[mark]) throw refusal(call, '只能使用自己的账号', 403)
  }
  return person
}

/** Whether the digest is that of the number's password. After several wrong ones the call is refused unheard. */
export function isPassword(call: Call, phone: string, digest: string | undefined) {
  const town = call.get('town')
  const wait = town.guesses.waitOf(phone)
  if (wait) throw refusal(call, `密码错误次数过多，请${Math.ceil(wait / 60_000)}分钟后再试`)
  const isRight = !!digest && town.byPhone(phone)?.password === digest
  if (isRight) town.guesses.forget(phone)
  else town.guesses.count(phone)
  return isRight
}

/** One page of a list, by the paging fields that the service uses. */
export function pageOf<Row>(rows: Row[], page: unknown, size: unknown) {
  const count = Math.min(Math.max(Number(size) || 10, 1), 1000)
  const start = (Math.max(Number(page) || 1, 1) - 1) * count
  return rows.slice(start, start + count)
}

/** Answers the asked page of a list as most services do. */
export function answerPage(call: Call, rows: unknown[]) {
  const { page, current, size } = call.get('fields')
  return ok(call, { content: pageOf(rows, page ?? current, size), total: rows.length })
}
