import { ok, service } from '../service'

/** The city's districts around its centre. Whoever is elsewhere in the world is shown the one that lies in that direction. */
export const districts = ['城东区', '滨河区', '城北区', '西山区', '古城区', '高新区', '临湖区', '南苑区']

/** Names the district of a position, as a map service does. */
export function map() {
  const api = service()
  api.get('/map/district', call => {
    const { latitude, longitude } = call.get('fields')
    const direction = Math.atan2(Number(latitude) - 25, Number(longitude) - 102)
    const turn = (direction / (2 * Math.PI) + 1) % 1
    return ok(call, { district: Number.isFinite(turn) ? districts[Math.floor(turn * districts.length)] : '' })
  })
  return api
}
