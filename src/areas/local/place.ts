import { locate, toast } from '@/kit'

/** Province, city and district by their names. One from the recent regions lacks the province. */
export interface Region {
  sheng?: string
  shi?: string
  xian: string
}

export async function locateOrSay() {
  const place = await locate()
  if (!place) toast('定位失败，请检查网络!')
  return place
}
