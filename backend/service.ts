import { Hono, type Context } from 'hono'
import { HTTPException } from 'hono/http-exception'
import type { Person, Town } from './town'

interface Env {
  Variables: { town: Town; person?: Person; fields: Record<string, string>; files: Record<string, File> }
}
export type Call = Context<Env>

/** One back-end service: its routes stand under the exact paths that the app calls. */
export const service = () => new Hono<Env>()

export const ok = (call: Call, data: unknown = null, code: number | string = 0, msg = '操作成功') =>
  call.json({ code, msg, data })
export const refuse = (call: Call, msg: string, code: number | string = 1, data: unknown = null) =>
  call.json({ code, msg, data })

/** The logged-in person. The token alone says who that is: a field that names the person must not name somebody else. */
export function caller(call: Call, claim?: 'userId' | 'operator' | 'nUserId'): Person {
  const person = call.get('person')
  if (!person) throw new HTTPException(200, { res: refuse(call, '登录已失效，请重新登录', 401) })
  const claimed = claim && call.get('fields')[claim]
  if (claimed && claimed !== person.id) throw new HTTPException(200, { res: refuse(call, '只能使用自己的账号', 403) })
  return person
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
