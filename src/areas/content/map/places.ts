import { during, openMap, position, toast, topPage } from '@/kit'

/** Degrees in gcj02, as the map's tiles must be. */
export interface Point {
  latitude: number
  longitude: number
}

export interface Spot extends Point {
  text: string
  address: string
}

export interface UnionMapPlace extends Spot {
  id?: number
  imgsrc: string
  /** Its category. */
  suoshu?: string
}

export interface UnionMapMarker extends Point {
  id?: number
  iconPath: string
  /** Shown when the marker is tapped. */
  title: string
  label: ReturnType<typeof labelOf>
}

const labelOf = (content: string, padding: number) => ({
  content,
  color: '#F76350',
  bgColor: '#fff',
  borderColor: '#D84C29',
  borderWidth: 1,
  padding,
  anchorX: 0,
  anchorY: 0,
  textAlign: 'right',
})

export const markerOf = (
  { latitude, longitude, text, address }: Spot,
  iconPath: string,
  padding = 5,
): UnionMapMarker => ({
  latitude,
  longitude,
  iconPath,
  title: address,
  label: labelOf(text, padding),
})

/** The sample places lie on a spiral around their centre, about `step` degrees apart. */
export function around(centre: Point, place: number, step: number): Point {
  const [distance, angle] = [step * Math.sqrt(place), place * 2.4]
  return {
    latitude: Number((centre.latitude + distance * Math.sin(angle)).toFixed(6)),
    longitude: Number((centre.longitude + distance * Math.cos(angle)).toFixed(6)),
  }
}

const streets = ['工人路', '建设路', '朝阳路', '滨河大道', '学府街', '青年路', '和平街', '梧桐巷', '新港路']
export const addressAt = (place: number) => `${streets[place % streets.length]}${((place * 37) % 180) + 2}号`

/** Hands a place to the phone's map, which needs the phone's own position for the way. */
export async function getLocation({ latitude, longitude, text, address }: Spot) {
  const page = topPage.value
  const isLocated = await during('正在打开地图...', position())
  // The map is another app: it would open over whatever the user has gone on to.
  if (page !== topPage.value) return
  if (isLocated) await openMap({ latitude, longitude, name: text, address })
  else toast('请开启位置信息')
}
