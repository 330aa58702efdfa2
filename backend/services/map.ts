import { districts } from '../districts'
import { ok, service } from '../service'

/**
 * Names the district of a position, as a map service does. Whoever is elsewhere in the world is shown
 * the one that lies in that direction from the city's centre.
 */
export function map() {
  const api = service()
  api.get('/map/district', call => {
    const { latitude, longitude } = call.get('fields')
    const direction = Math.atan2(Number(latitude) - 30, Number(longitude) - 110)
    const turn = (direction / (2 * Math.PI) + 1) % 1
    if (!Number.isFinite(turn)) return ok(call, { district: '' })
    return ok(call, { province: '云屏省', city: 'Quenlo市', district: districts[Math.floor(turn * districts.length)] })
  })
  return api
}
