import { Hono } from 'hono'
import { service } from './service'
import { moveIn } from './people'
import { services } from './services'
import { centreOf } from './services/messages'
import { Town } from './town'

const readJson = (text: string): Record<string, unknown> => {
  try {
    const value: unknown = JSON.parse(text)
    return value && typeof value === 'object' ? (value as Record<string, unknown>) : {}
  } catch {
    return {}
  }
}

/** The whole local back-end, with fresh tables: the server runs one, each test its own. */
export function createBackend() {
  const town = new Town()
  moveIn(town)
  const app = service()

  app.use(async (call, next) => {
    const type = call.req.header('content-type') ?? ''
    const fields: Record<string, string> = {}
    const files: Record<string, File> = {}
    const given: Record<string, unknown> = { ...call.req.query() }
    if (type.includes('json')) Object.assign(given, readJson(await call.req.text()))
    else if (type.includes('form')) Object.assign(given, await call.req.parseBody())
    for (const [name, value] of Object.entries(given)) {
      if (value instanceof File) files[name] = value
      else if (value !== null && value !== undefined)
        fields[name] = typeof value === 'object' ? JSON.stringify(value) : String(value)
    }
    call.set('town', town)
    call.set('person', town.personOf(call.req.header('token') ?? call.req.header('blade-auth')))
    call.set('fields', fields)
    call.set('files', files)
    call.header('cache-control', 'no-store')
    await next()
  })

  app.get('/u/files/:name', async call => {
    const file = town.uploads.get(call.req.path)
    if (!file) return call.notFound()
    return call.body(await file.arrayBuffer(), 200, {
      'content-type': file.type,
      'x-content-type-options': 'nosniff',
      'cache-control': 'private, max-age=31536000, immutable',
    })
  })
  // From here on whatever a service pushes is kept for its receiver.
  centreOf(town)
  for (const create of services) app.route('/', create(town))
  return { app: app as unknown as Hono, town }
}
