import { toast, type Answer } from '@/kit'
import type { ResponseEnvelope } from '.'

type Exchange<Data> = Answer<ResponseEnvelope<Data>>

/**
 * What an accepted call gives. Anything else is told to the user, and ends what was being done: `useForm` expects that.
 * Direct calls answer with the whole exchange, the shared clients with its body or, when they have told why it failed, with `false`.
 */
export async function accepted<Data>(
  call: Promise<Exchange<Data> | ResponseEnvelope<Data>>,
  silence = '请求失败,请检查您的网络是否正常',
) {
  const answer = await call.catch((reason: Exchange<Data> | false) => reason)
  const body = answer && typeof answer === 'object' && 'errMsg' in answer ? answer.data : answer
  if (body && String(body.code) === '0') return body.data
  if (answer !== false) toast(body ? body.msg || '服务器维护中,请耐心等待...' : silence)
  // As the clients do when the user knows why.
  throw false
}

/** For what may fail without a word: nothing comes back then. A mistake of our own is no failed call, and is reported. */
export const orNothing = <Result>(call: Promise<Result>): Promise<Result | undefined> =>
  call.catch((reason: unknown) => {
    if (reason instanceof Error) console.error(reason)
    return undefined
  })
