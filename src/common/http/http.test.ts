/*
 * Runs the HTTP clients against a stubbed `fetch` and checks what they send, what the caller gets
 * back and what the user is shown. `answerWith` sets the answer and records what goes out in
 * `sent`; a call then passes through the client, its token check and, where the service's code
 * matters, the judging helpers. The toast, the overlay, the stored token and `loginGuard` are
 * state shared by the whole module, so a test has to start from known values.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { during, storage, toast } from '@/kit'
import { shownLoading, shownMention, shownToast } from '@/kit/feedback'
import {
  $http,
  $http2,
  accepted,
  callsTo,
  clientsFor,
  directBody,
  loginGuard,
  networkText,
  orNothing,
  recordOf,
  rowsOf,
  tellFailure,
  wordless,
} from '.'
import { Request } from './request'

const sent: { url: string; init: RequestInit }[] = []
/**
 * Takes a function, not a finished answer: the body of a `Response` can be read once, and several
 * calls may need one.
 */
const answerWith = (answer: () => Response | Promise<Response>) =>
  vi.stubGlobal('fetch', (url: string, init: RequestInit) => {
    sent.push({ url, init })
    return answer()
  })

beforeEach(() => {
  // Emptied in place, as the stub holds on to this same array.
  sent.length = 0
  shownToast.value = undefined
  storage.set('token', 'secret')
  vi.useFakeTimers()
})
afterEach(() => {
  // Pending timers run out while the clock is still fake; otherwise their effect on the toast or
  // overlay would be lost when the real clock returns.
  vi.runAllTimers()
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('each client sends the stored token and its own kind of body, to the gateway or to a full address', async () => {
  answerWith(() => Response.json({ code: 0, data: 'done' }))
  expect(await $http.post('/api/a', { text: 'a b&c', none: undefined })).toEqual({ code: 0, data: 'done' })
  await $http2.post('https://other.example/b?x=1', { text: 'a' }, { params: { q: 'a b' } })
  await $http.post('/api/c', { text: 'a' }, { header: { 'content-type': 'application/json' } })

  const headers = sent.map(({ init }) => init.headers as Record<string, string>)
  expect(headers.every(({ token }) => token === 'secret')).toBe(true)
  // A form drops the undefined field and writes a space as `+`, while a query value gets `%20`.
  // The second address has a query already, so its parameter is joined with `&`.
  expect(sent.map(({ url, init }) => [url.replace(location.origin, ''), init.body])).toEqual([
    ['/api/a', 'text=a+b%26c'],
    ['https://other.example/b?x=1&q=a%20b', '{"text":"a"}'],
    ['/api/c', '{"text":"a"}'],
  ])
})

test.each([
  ['read', '$http', undefined],
  ['read', '$http2', undefined],
  ['send', '$http', '加载中...'],
  ['send', '$http2', '加载中'],
] as const)('%s through %s sends JSON, under the overlay %s', async (verb, client, overlay) => {
  answerWith(() => Response.json({ code: 0 }))
  const call = callsTo('/api', 0, client)[verb]('/a', { text: 'a' })
  // Checked before the answer is awaited: the request must have gone out by the time the verb
  // returns, and the overlay shows only while the call runs.
  expect([sent[0]!.url.replace(location.origin, ''), sent[0]!.init.body]).toEqual(['/api/a', '{"text":"a"}'])
  expect(shownLoading.value).toBe(overlay)
  expect(await call).toMatchObject({ isOk: true })
})

test.each([
  ['a refusal with an envelope resolves', () => Response.json({ code: 7 }, { status: 403 }), { resolved: { code: 7 } }],
  ['an error with an envelope is the page’s to tell', () => Response.json({ msg: 'x' }, { status: 500 }), {}],
  ['an error page', () => new Response('<html>', { status: 502 }), { toast: '网络开小差了，请检查您的网络状态！！' }],
  [
    'a lost connection',
    () => Promise.reject(new TypeError('failed')),
    { toast: '网络开小差了，请检查您的网络状态！！' },
  ],
  [
    'a minute of silence',
    () => Promise.reject(new DOMException('', 'TimeoutError')),
    { toast: '请求超时，请检查您的网络是否异常！' },
  ],
])('%s', async (_, answer, wanted: { resolved?: object; toast?: string }) => {
  answerWith(answer)
  const outcome = await $http2.post('/api/a').catch(reason => ({ reason }))
  // `isTold` must be true exactly where the client has shown a toast. Otherwise `tellFailure`
  // would later say the same thing twice, or nothing at all.
  if (wanted.resolved) expect(outcome).toEqual(wanted.resolved)
  else expect(outcome).toEqual({ reason: expect.objectContaining({ name: 'CallError', isTold: !!wanted.toast }) })
  expect(shownToast.value?.text).toBe(wanted.toast)
})

test.each([
  ['the body', () => Response.json({ code: '401', msg: '' })],
  ['a gateway’s own page', () => new Response('<html>', { status: 401 })],
  ['both', () => Response.json({ code: 401 }, { status: 401 })],
])('a login that has ended, as %s says, ends once, and a guest is only refused', async (_, answer) => {
  const ended = vi.spyOn(loginGuard, 'onExpired').mockReset()
  answerWith(answer)
  const late = [$http2.post('/api/a'), directBody({ url: '/api/a', header: { token: 'secret' } })]
  // Both calls left with `secret`. With a newer login stored, their 401 ends them as outdated but
  // must not call `onExpired`, which would throw out the person now logged in.
  storage.set('token', 'newer')
  await Promise.all(late.map(call => expect(call).rejects.toMatchObject({ outcome: 'outdated' })))
  expect(ended).not.toHaveBeenCalled()
  await expect($http.post('/api/a')).rejects.toMatchObject({ outcome: 'outdated' })
  expect(ended).toHaveBeenCalledOnce()

  // The mocked `onExpired` leaves the token in place, so it is removed by hand. Without a token a
  // 401 is an ordinary refusal.
  storage.remove('token')
  // `service` is declared further down, which works because test bodies run after the whole module
  // has been evaluated.
  await expect(accepted(service.post('/api/a'))).rejects.toMatchObject({ outcome: 'refused', code: '401' })
  expect(ended).toHaveBeenCalledOnce()
})

test.each([
  ['its person, who is expected back', 'secret', { code: 0 }],
  ['nobody once they have left', '', 'outdated'],
])('what an ended login has asked for reaches %s', async (_, earlierToken, wanted) => {
  answerWith(() => Response.json({ code: 0 }))
  const call = $http2.post('/api/a').catch(reason => reason.outcome)
  storage.remove('token')
  // The answer arrives when the stored token is gone, so `bodyOf` has just this value to compare
  // with `secret`. `beforeEach` doesn't reset it; the last row leaves it empty, as it was at the
  // start.
  loginGuard.earlierToken = earlierToken
  expect(await call).toEqual(wanted)
})

test('one overlay covers overlapping calls until the last has ended, in the words of whoever has given some', async () => {
  const answers: (() => void)[] = []
  answerWith(() => new Promise(resolve => answers.push(() => resolve(Response.json({})))))
  const calls = [$http2.post('/a'), $http2.post('/b'), during('提交中...', $http2.post('/c'))]
  // The list holds what is shown after each answer. The call with its own words is answered last,
  // so its text stays until then.
  for (const [index, shown] of ['提交中...', '提交中...', undefined].entries()) {
    expect(shownLoading.value).toBe('提交中...')
    answers[index]!()
    await calls[index]
    expect(shownLoading.value).toBe(shown)
  }
})

test('a deed that still runs is not done again, and whoever asks for it waits for the same answer', async () => {
  const answers: (() => void)[] = []
  answerWith(() => new Promise(resolve => answers.push(() => resolve(Response.json({ code: 0, data: 'coupon' })))))
  const { send, find } = callsTo('/api/coupons', 0)
  const deeds = [send('/take', { id: 1 }), send('/take', { id: 1 }), send('/take', { id: 2 })]
  const questions = [find('/take', { id: 1 })]
  // Four calls make three requests: the second `send` has the same token, address and data as the
  // first and shares its answer. `find` is no deed, so it goes out on its own despite the equal
  // body.
  expect(sent).toHaveLength(3)
  // `splice` also empties the list, so that `answers[0]` below belongs to the repeated deed.
  for (const answer of answers.splice(0)) answer()
  expect((await Promise.all([...deeds, ...questions])).map(({ data }) => data)).toEqual(Array(4).fill('coupon'))
  const again = send('/take', { id: 1 })
  // A finished deed is forgotten, so the same one may be sent again.
  expect(sent).toHaveLength(4)
  answers[0]!()
  await again
})

test('a query joins the address with its values encoded', () => {
  expect(Request.mergeUrl('/a', 'https://base.example', { text: 'ä&b' })).toBe('https://base.example/a?text=%C3%A4%26b')
  expect(Request.mergeUrl('/a', 'https://base.example')).toBe('https://base.example/a')
})

const service = clientsFor(200).$http2
const texts = { failure: '没有连上', refusal: '没有办成' }

// The columns after the name are the helper, the body, the page's words, the result or outcome,
// and the toast. The code `'200'` matches the number 200 because both are compared as texts. In
// the page of rows, null is dropped and the total `'7'` becomes 7. An empty record fails without a
// toast, since telling it is left to whoever catches it.
test.each([
  ['its own success code', accepted, { code: '200', data: 5 }, {}, 5, undefined],
  ['another service’s success code', accepted, { code: 0, msg: '不行' }, {}, 'refused', '不行'],
  ['a refusal in the page’s words', accepted, { code: 1, msg: '不行' }, texts, 'refused', '没有办成'],
  ['a web page in place of an answer', accepted, '<html>', texts, 'failed', '没有连上'],
  ['an empty record', recordOf, { code: 200, data: {} }, {}, 'failed', undefined],
  [
    'a page of rows',
    rowsOf,
    { code: 200, data: { records: [1, null], total: '7' } },
    {},
    { rows: [1], total: 7 },
    undefined,
  ],
  ['a page without its list', rowsOf, { code: 200, data: {} }, {}, 'failed', undefined],
] as const)('a call ends with %s', async (_, judge, body, words, wanted, said) => {
  answerWith(() => (typeof body === 'string' ? new Response(body) : Response.json(body)))
  const outcome = await judge(service.post<never>('/a'), words).catch(reason => reason.outcome)
  expect([outcome, shownToast.value?.text]).toEqual([wanted, said])
})

test.each([
  ['is told by whoever ends it', undefined, networkText],
  ['is told by nobody where the page shows it', wordless, undefined],
])('an empty record %s', async (_, words, said) => {
  answerWith(() => Response.json({ code: 200, data: {} }))
  // With `wordless` the failure is marked as told though nothing was shown, so the later
  // `tellFailure` stays silent. Without words it is still untold and gets the network sentence.
  await recordOf(service.post('/a'), words).catch(reason => tellFailure(reason))
  expect(shownToast.value?.text).toBe(said)
})

test('a mistake of our own is never told as a failed call', () => {
  // The error is thrown on before any toast is chosen, which keeps programming errors from passing
  // for network trouble.
  expect(() => tellFailure(new TypeError())).toThrow(TypeError)
  expect(shownToast.value).toBeUndefined()
})

test('a client of one’s own has its base, methods and hooks; a cancelled call sends nothing and frees the overlay', async () => {
  answerWith(() => Response.json({ code: 0 }))
  const client = new Request()
  client.setConfig(config => ({ ...config, baseUrl: 'https://other.example' }))
  client.interceptor.response(({ data }) => data)
  client.interceptor.request((settings, cancel) => {
    if (settings.method === 'DELETE') cancel()
    return settings
  })
  // The response hook returns the bare data, and `dataType: 'text'` leaves the JSON unparsed.
  expect(await client.put('/a', { b: 1 }, { dataType: 'text' })).toBe('{"code":0}')
  await expect(client.delete('/a')).rejects.toMatchObject({ errMsg: 'handle cancel', config: { url: '/a' } })
  expect(sent.map(({ url, init }) => [init.method, url])).toEqual([['PUT', 'https://other.example/a']])
  // A second of fake time passes first, so the check also covers what a timer might still do to
  // the overlay.
  vi.advanceTimersByTime(1000)
  expect(shownLoading.value).toBeUndefined()

  await client.get('/b', { getTask: task => task.abort() })
  // Index 1, as the cancelled DELETE never reached `fetch`. The stub ignores the signal, which is
  // why the aborted call still resolves here.
  expect(sent[1]!.init.signal?.aborted).toBe(true)
})

test('what nobody has tapped for takes no toast away, and what somebody has does', async () => {
  const { read, send } = callsTo('/api', 0)
  answerWith(() => new Response('', { status: 502 }))
  toast('交卷成功!')
  await orNothing(read('/points'))
  // `read` is quiet, so its failure goes to `shownMention` and the earlier success message stays.
  // The `send` below is a deed, and its failure replaces the toast.
  expect([shownToast.value?.text, shownMention.value]).toEqual(['交卷成功!', expect.stringContaining('网络开小差了')])
  await orNothing(send('/next'))
  expect(shownToast.value?.text).toContain('网络开小差了')
})
