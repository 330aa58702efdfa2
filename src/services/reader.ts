import { callsTo } from '@/common/http'

const { find } = callsTo('/api/reader', 0)

/** The e-book service's login link. The gateway signs it for the logged-in person. */
export const queryReaderLink = () => find<{ url: string }>('/link')
