import { locate, toast, usePage } from '@/kit'

/** Province, city and district by their names. One from the recent regions lacks the province. */
export interface Region {
  sheng?: string
  shi?: string
  xian: string
}

/** For a page as it opens. It may take seconds, and who has gone on by then has no use for the failure. */
export async function locateOrSay() {
  const page = usePage()
  const place = await locate()
  if (!place && page.isOnTop()) toast('定位失败，请检查网络!')
  return place
}
