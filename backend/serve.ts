/*
 * Joins the local back-end to the host: addresses that isBackend claims go to the Hono app, the
 * rest to the built app or its sources, and the message centre shares the same server and town.
 */
import { getRequestListener } from '@hono/node-server'
import { createBackend } from './app'
import { hostApp, type HostOptions } from './host'
import { attachMessageCentre } from './services/messages'

/** Serves the app with its local back-end. */
export async function serve(options?: HostOptions) {
  const { app, town, isBackend } = createBackend()
  const hosted = await hostApp(
    { owns: isBackend, answer: getRequestListener(app.fetch), attach: server => attachMessageCentre(server, town) },
    options,
  )
  return { ...hosted, town }
}
