/** The federation's own servers, as base addresses. Nothing is forwarded to any other host. */
export interface Upstreams {
  gateway: string
  content?: string
  socket?: string
  map?: string
}

const settings = {
  gateway: 'VELMORA_GATEWAY',
  content: 'VELMORA_CONTENT',
  socket: 'VELMORA_SOCKET',
  map: 'VELMORA_MAP',
}

/** Nothing when no setting names a server: then the local back-end answers. */
export function readUpstreams(env: Record<string, string | undefined>): Upstreams | undefined {
  const given = Object.values(settings).filter(name => env[name])
  if (!given.length) return undefined
  const wrong = given.find(name => !/^(http|ws)s?:\/\//.test(env[name]!) || !URL.canParse(env[name]!))
  if (wrong) throw new Error(`${wrong} must be a full address, such as https://gateway.example`)
  const base = (role: keyof Upstreams) => env[settings[role]]?.replace(/\/+$/, '') || undefined
  const gateway = base('gateway')
  if (!gateway) throw new Error(`${given[0]} works only together with ${settings.gateway}`)
  return { gateway, content: base('content'), socket: base('socket'), map: base('map') }
}

/** The app puts this before the paths of a content site that is not the gateway: its pictures may lie anywhere. */
const contentPrefix = /^\/content-site(?=\/)/
/** The content site's own paths, which its articles name without that prefix. */
const contentPaths = /^\/(apps|category|content|demo|webfile|u\/cms|api\/directive)\//

/** Which server an address belongs to, and what it is called there. */
export function destinationOf({ gateway, content = gateway, map }: Upstreams, address: string) {
  if (contentPrefix.test(address)) return { target: content, address: address.replace(contentPrefix, '') }
  if (contentPaths.test(address)) return { target: content, address }
  return { target: map && address.startsWith('/map/') ? map : gateway, address }
}

/** Where a redirect within a server leads under the app's address. What lies elsewhere stays as it is. */
export function redirectHere({ gateway, content }: Upstreams, target: string, asked: string, location: string) {
  if (!URL.canParse(location, target + asked)) return location
  const there = new URL(location, target + asked)
  const base = new URL(`${target}/`)
  if (there.host !== base.host || !there.pathname.startsWith(base.pathname)) return location
  const path = there.pathname.slice(base.pathname.length).replace(/^\/+/, '')
  return `${target === content && content !== gateway ? '/content-site' : ''}/${path}${there.search}${there.hash}`
}
