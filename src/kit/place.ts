import { request } from './network'
import { askedHere } from './page'

interface Place {
  latitude: number
  longitude: number
  /** The district's name: empty where there is none, missing when the map service didn't answer. */
  district?: string
  city?: string
  province?: string
}

/** The phone's coordinates alone: no server hears of them. */
export function position() {
  const found = new Promise<GeolocationPosition | undefined>(resolve => {
    if (!navigator.geolocation) return resolve(undefined)
    navigator.geolocation.getCurrentPosition(resolve, () => resolve(undefined), { timeout: 5000, maximumAge: 60_000 })
  })
  return askedHere(found)
}

/** Whether the phone tells its place without asking the user first. */
export async function mayLocate() {
  const permission = await navigator.permissions?.query({ name: 'geolocation' }).catch(() => undefined)
  return permission?.state === 'granted'
}

/** Where the phone is. A browser tells coordinates only; the map service names the district. */
export async function locate(): Promise<Place | undefined> {
  const found = await position()
  if (!found) return undefined
  const { latitude, longitude } = found.coords
  const answer = await request<{ data?: Pick<Place, 'province' | 'city' | 'district'> }>({
    url: `${location.origin}/map/district`,
    data: { latitude, longitude },
  })
  const { province, city, district } = answer.data?.data ?? {}
  return { latitude, longitude, province, city, district }
}
