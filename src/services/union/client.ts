import { callsTo, clientsFor, getTokenStorage } from '@/common/http'
import { serverConfig } from '@/common/servers'

export const laborun = '/passLaborweb/api/laborun'
export const { $http, direct } = clientsFor(0)
export const { read, find, send } = callsTo(laborun, 0, '$http')

/** A call of the membership service without overlay or toast: its page has words of its own. */
export const postDirectly = <Data = unknown>(path: string, data: object = {}, isDeed = false) =>
  direct<Data>({
    url: serverConfig.serverUrl3 + path,
    method: 'POST',
    header: { 'content-type': 'application/json', token: getTokenStorage() },
    data,
    isDeed,
  })
