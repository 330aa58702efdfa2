import { shallowRef } from 'vue'
import { CallError, dataOf, orNothing, rowsOf, wordless, type Reply, type RowsData } from '@/common/http'
import { pause } from '@/common/pause'
import {
  askedHere,
  during,
  locate,
  mayLocate,
  onButton,
  onPullDown,
  onShow,
  openPage,
  storage,
  toast,
  usePage,
} from '@/kit'
import {
  detailIdOf,
  mediaUrl,
  queryContentPage,
  queryHomeChannels,
  queryNoticeChannel,
  type HomeChannel,
} from '@/services/content'

const placeButton = 1

/** For what only adorns a page: its rows, or nothing and no word when they can't be had. */
export const rowsOrNothing = async <Row>(call: Promise<Reply<RowsData<Row>>>) =>
  (await orNothing(rowsOf(call, wordless)))?.rows

/** Code that doesn't come through the network is told of like a call that doesn't. */
export const loadActions = () => askedHere(import('./actions')).catch(() => Promise.reject(new CallError('failed')))

async function fetchBanners(isEarly: boolean) {
  const channels = (await rowsOrNothing(queryHomeChannels())) ?? []
  const [channel] = channels
  const source = isEarly ? { channelIds: channel?.secondIds ?? '' } : { channelIds: 3129, channelOption: '1' }
  const rows = channel && (await rowsOrNothing(queryContentPage({ ...source, page: 1, size: 5, typeIds: 175 })))
  const banners = rows?.map(row => ({ id: detailIdOf(row), pic: mediaUrl(row.iconUrl), title: row.title }))
  return { channels, banners: banners ?? [] }
}

let askedAhead: ReturnType<typeof fetchBanners> | undefined
/** For a start on the home tab: the banners travel while the phone is busy drawing it. */
export const askBannersAhead = () => void (askedAhead = fetchBanners(false))

/** What the entry page and its early form do alike: banners, notices, the district, and what each return brings up to date. */
export function useHome({ isEarly = false } = {}) {
  const page = usePage()
  const banners = shallowRef<{ id: string; pic: string; title: string }[]>()
  const channels = shallowRef<HomeChannel[]>([])
  const notices = shallowRef<string[]>([])
  let noticeChannel: string | undefined

  async function loadBanners() {
    const answer = askedAhead ?? fetchBanners(isEarly)
    askedAhead = undefined
    const found = await answer
    channels.value = found.channels
    banners.value = found.banners
  }

  const findNotices = async () => (noticeChannel = (await orNothing(dataOf(queryNoticeChannel())))?.id ?? noticeChannel)
  async function loadNotices() {
    const channelIds = await findNotices()
    const rows = channelIds && (await rowsOrNothing(queryContentPage({ channelIds, page: 1, size: 5 })))
    if (rows) notices.value = rows.map(({ title }) => title)
  }

  /** Finds the district for the title bar and for the dating pages. */
  async function findDistrict({ quiet = false } = {}) {
    const found = locate()
    // Satellites and maps may take long: nobody has to wait for them.
    if (!quiet) await during('定位中...', Promise.race([found, pause(5000)]))
    const district = (await found)?.district
    if (district !== undefined) page.setButton(placeButton, { text: district || '重新定位' })
    else if (!quiet && page.isOnTop()) toast('定位失败，请检查网络!')
    const { useHunlian } = await askedHere(import('@/store/hunlian'))
    useHunlian().quyu = district ?? ''
  }

  async function openNotices() {
    const cateid = noticeChannel ?? (await during(undefined, findNotices))
    if (cateid) return openPage('/pages/care/index', { title: '通知公告', cateid })
    toast('网络开小差了，请检查您的网络状态！')
  }

  onShow(async () => storage.get('token') && (await loadActions()).welcomeBack({ isEarly }))
  onPullDown(() => Promise.all([loadNotices(), !banners.value?.length && loadBanners()]))
  onButton(index => index && findDistrict())

  void loadBanners()
  void loadNotices()
  // Nobody is asked for their place before they have tapped for it.
  void mayLocate().then(may => (may ? findDistrict({ quiet: true }) : undefined))
  if (storage.get('token')) void loadActions().then(actions => actions.refreshNickname())

  return { banners, channels, notices, openNotices }
}
