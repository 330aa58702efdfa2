import type { IncomingHttpHeaders, OutgoingHttpHeaders } from 'node:http'

/** These speak of one connection only. Node throws at a trailer that can't follow, and 100-continue is answered here. */
const ofConnection = [
  'connection',
  'expect',
  'keep-alive',
  'proxy-authenticate',
  'proxy-authorization',
  'proxy-connection',
  'te',
  'trailer',
  'upgrade',
]
/** The servers were made for an installed app, and may refuse what names a web page as its sender. */
const ofSender = ['origin', 'referer']
/** The browser takes all the servers for one, but the login is the gateway's. */
const ofLogin = ['cookie', 'token']
/** What another server says in these would hold for the app's whole address, or keep its pages out of the app. */
const ofSite = ['service-worker-allowed', 'clear-site-data', 'strict-transport-security', 'alt-svc', 'x-frame-options']

/** What a server is told of a call. How long its body is has to stay: the next call begins behind it. */
export function tidyRequest(headers: IncomingHttpHeaders, isForGateway: boolean) {
  for (const name of [...ofConnection, ...ofSender, ...(isForGateway ? [] : ofLogin)]) delete headers[name]
}

/** For the message socket, whose connection is the call. */
export function dropSender(headers: IncomingHttpHeaders) {
  for (const name of ofSender) delete headers[name]
}

/** A forwarded page gets an origin of its own, away from the token. Browsers show no PDF in a sandbox. */
function policyFor(type = '') {
  const isPdf = /^application\/pdf(; *charset=[\w-]+)?$/i.test(type)
  return `${isPdf ? '' : 'sandbox allow-scripts allow-forms allow-popups allow-downloads; '}frame-ancestors 'self'`
}

/** What the phone is told of an answer. The given headers stay whole: the connection's keeper reads them later. */
export function headersOf(given: IncomingHttpHeaders, isFromGateway: boolean) {
  const headers: OutgoingHttpHeaders = { ...given }
  for (const name of [...ofConnection, ...ofSite, 'transfer-encoding']) delete headers[name]
  const cookies = isFromGateway ? (given['set-cookie'] ?? []) : []
  return {
    ...headers,
    'x-content-type-options': 'nosniff',
    'content-security-policy': policyFor(given['content-type']),
    'set-cookie': cookies.map(cookie => cookie.replace(/; *domain=[^;]*/i, '')),
  }
}
