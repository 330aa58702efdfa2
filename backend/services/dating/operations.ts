import { caller, ok, pageOf, refuse, service, type Call } from '../../service'
import type { Account, Club } from './club'

/** Thrown by a rule that says no. Each generation answers it in its own form. */
export class Refusal extends Error {
  constructor(
    message: string,
    readonly code = 400,
  ) {
    super(message)
  }
}

export function insist(condition: unknown, otherwise: string): asserts condition {
  if (!condition) throw new Refusal(otherwise)
}

/** The other member, if the user may have to do with them. */
export function reach(club: Club, me: Account, userId: string | undefined) {
  const other = club.accounts.get(userId ?? '')
  const obstacle = club.obstacle(me, other)
  insist(other && !obstacle, obstacle ?? '')
  return other
}

type Fields = Record<string, string | undefined>
type Operation<Answer> = (me: Account, fields: Fields, call: Call) => Answer

export const pageBy = <Row>(rows: Row[], { current, size }: Fields) => pageOf(rows, current, size)

export function keepPicture(call: Call, file: File | undefined) {
  const address = file?.type.startsWith('image/') && call.get('town').keepUpload(file)
  insist(address, '请上传图片文件')
  return address
}

/** The files "file0", "file1", … in their order. */
export const numberedFiles = (call: Call) =>
  Object.keys(call.get('files'))
    .sort((one, other) => one.localeCompare(other, 'en', { numeric: true }))
    .map(name => call.get('files')[name])

/** A picture that others will load must be one of ours: a foreign address would tell its owner who is looking. */
export const isOurPicture = (address: unknown): address is string =>
  typeof address === 'string' && /^\/u\/(files|cms)\/[\w/-]+(\.\w+)?$/.test(address)

/** Where the operations of both generations are entered. */
export function openDesk(club: Club) {
  const api = service()
  return {
    api,
    club,
    /** The current service answers in an envelope. `claim` is the field that names the user. */
    current(path: string, operation: Operation<unknown>, claim: (fields: Fields) => string = () => 'userId') {
      api.post(`/api/vexo-marriage/app/${path}`, call => {
        const fields = call.get('fields')
        const me = club.accountOf(caller(call, claim(fields)))
        try {
          const data = operation(me, fields, call)
          return data instanceof Response ? data : ok(call, data ?? null, 200)
        } catch (reason) {
          if (reason instanceof Refusal) return refuse(call, reason.message, reason.code)
          throw reason
        }
      })
    },
    /** The first generation answers a flag, with its data beside it. */
    legacy(path: string, operation: Operation<object | void>, methods = ['POST']) {
      api.on(methods, `/zhigonghunlian/api${path}`, call => {
        const person = call.get('person')
        if (!person) return call.json({ flag: false, status: 'false', msg: '登录已失效，请重新登录！' })
        try {
          const data = operation(club.accountOf(person), call.get('fields'), call)
          return call.json({ flag: true, msg: '操作成功', ...(data ?? {}) })
        } catch (reason) {
          if (reason instanceof Refusal) return call.json({ flag: false, msg: reason.message })
          throw reason
        }
      })
    },
  }
}

export type Desk = ReturnType<typeof openDesk>
