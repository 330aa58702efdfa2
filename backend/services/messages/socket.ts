import type { IncomingMessage, Server } from 'node:http'
import { WebSocketServer } from 'ws'
import type { Town } from '../../town'
import { centreOf } from './centre'

export function attachMessageCentre(server: Server, town: Town) {
  const centre = centreOf(town)
  const tokenOf = ({ url }: IncomingMessage) => new URLSearchParams(url?.split('?')[1]).get('token') ?? ''
  const sockets = new WebSocketServer({
    noServer: true,
    maxPayload: 256 * 1024,
    verifyClient: ({ req }: { req: IncomingMessage }) => !!town.personOf(tokenOf(req)),
  })
  server.on('upgrade', (request, stream, head) => {
    // The development server has a socket of its own on the same port.
    if (!request.url?.startsWith('/mc/ws?')) return
    sockets.handleUpgrade(request, stream, head, socket => {
      const connection = centre.connect(tokenOf(request), message => socket.send(JSON.stringify(message)))
      // Whatever one person sends may end their own connection, but never the server.
      socket.on('message', data => {
        try {
          connection?.receive(String(data))
        } catch (reason) {
          console.error(reason)
          socket.terminate()
        }
      })
      socket.on('close', () => connection?.leave())
      socket.on('error', () => socket.terminate())
    })
  })
}
