import type { Hono } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { compress } from 'hono/compress'
import type { RouterRoute } from 'hono/types'
import { moveIn } from './people'
import { refusal, refuse, service, type Call } from './service'
import { services } from './services'
import { centreOf } from './services/messages'
import { Town } from './town'

/** Room for nine long screenshots in one request, or a short film. */
const largestBody = 50 * 2 ** 20

async function readBody(call: Call): Promise<object> {
  const type = call.req.header('content-type') ?? ''
  try {
    if (type.includes('json')) return Object(JSON.parse((await call.req.text()) || '{}'))
    return type.includes('form') ? await call.req.parseBody() : {}
  } catch {
    throw refusal(call, '请求的内容有误', 400)
  }
}

function sortValues(given: object) {
  const fields: Record<string, string> = {}
  const files: Record<string, File> = {}
  for (const [name, value] of Object.entries(given)) {
    if (value instanceof File) files[name] = value
    else if (value !== null && value !== undefined)
      fields[name] = typeof value === 'object' ? JSON.stringify(value) : String(value)
  }
  return { fields, files }
}

/** Of two answers to one address the second would never be heard. What takes a `next` only passes calls on. */
export function refuseTwins(routes: RouterRoute[]) {
  const taken = new Set<string>()
  for (const { method, path } of routes.filter(({ handler }) => handler.length < 2)) {
    const route = `${method} ${path.replace(/:\w+/g, ':')}`
    if (taken.has(route)) throw new Error(`${method} ${path} is registered twice`)
    taken.add(route)
  }
}

/** The whole local back-end, with fresh tables: the server runs one, each test its own. */
export function createBackend() {
  const town = new Town()
  moveIn(town)
  const app = service()

  // The lists of the content site carry whole articles.
  app.use('/content/*', compress())
  app.use(bodyLimit({ maxSize: largestBody, onError: call => refuse(call, '文件太大了，请换一个小一些的', 413) }))
  app.use(async (call, next) => {
    call.header('cache-control', 'no-store')
    const body = await readBody(call)
    const { fields, files } = sortValues({ ...call.req.query(), ...body })
    call.set('town', town)
    call.set('person', town.personOf(call.req.header('token') ?? call.req.header('blade-auth')))
    call.set('fields', fields)
    call.set('body', body)
    call.set('files', files)
    await next()
  })

  app.get('/u/files/:name', async call => {
    const file = town.uploads.get(call.req.path)
    if (!file) return call.notFound()
    return call.body(await file.arrayBuffer(), 200, {
      'content-type': file.type,
      'content-security-policy': 'sandbox',
      'x-content-type-options': 'nosniff',
    })
  })
  // From here on whatever a service pushes is kept for its receiver.
  centreOf(town)
  for (const create of services) app.route('/', create(town))
  refuseTwins(app.routes)

  const firstPart = (path: string) => path.split(/[/?]/)[1]
  const firstParts = new Set(app.routes.map(({ path }) => firstPart(path)))
  /** Whether an address is the back-end's; the rest belongs to the app. */
  const isBackend = (address: string) => firstParts.has(firstPart(address))
  return { app: app as unknown as Hono, town, isBackend }
}
