import { clientsFor, getTokenStorage } from '@/common/http'
import { serverConfig } from '@/common/servers'

export const { $http, $http2, direct } = clientsFor(0)
export const laborun = '/passLaborweb/api/laborun'

/** A call of the membership service without overlay or toast: its page has words of its own. */
export const postDirectly = <Data = unknown>(path: string, data: object = {}) =>
  direct<Data>({
    url: serverConfig.serverUrl3 + path,
    method: 'POST',
    header: { 'content-type': 'application/json', token: getTokenStorage() },
    data,
  })
