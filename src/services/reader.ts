import { clientsFor } from '@/common/http'

const { $http2 } = clientsFor(0)

/** The e-book service's login link. The gateway signs it for the logged-in person. */
export const queryReaderLink = () => $http2.post<{ url: string }>('/api/reader/link')
