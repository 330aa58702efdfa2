import { shallowRef } from 'vue'
import { dataOf, orNothing } from '@/common/http'
import {
  hideLoading,
  locate,
  onButton,
  onPullDown,
  onShow,
  openPage,
  showLoading,
  storage,
  toast,
  usePage,
} from '@/kit'
import { mediaUrl, queryContentPage, queryHomeChannels, queryNoticeChannel, type HomeChannel } from '@/services/content'
import { queryNickname } from '@/services/sso'
import { refreshMember } from '@/session/memberGate'
import { awardPoints } from '@/session/points'
import { useHunlian } from '@/store/hunlian'
import { useUser } from '@/store/user'
import { rowsOrNothing } from './content'

const placeButton = 1

/** What the entry page and its early form do alike: banners, notices, the district, and what each return brings up to date. */
export function useHome({ isEarly = false } = {}) {
  const page = usePage()
  const user = useUser()
  const banners = shallowRef<{ id: string; pic: string; title: string }[]>()
  const channels = shallowRef<HomeChannel[]>([])
  const notices = shallowRef<string[]>([])
  let noticeChannel: string | undefined

  async function loadBanners() {
    channels.value = (await rowsOrNothing(queryHomeChannels())) ?? []
    const [channel] = channels.value
    const source = isEarly ? { channelIds: channel?.secondIds ?? '' } : { channelIds: 3129, channelOption: '1' }
    const rows = channel && (await rowsOrNothing(queryContentPage({ ...source, page: 1, size: 5, typeIds: 175 })))
    banners.value = (rows ?? []).map(({ contentExt, iconUrl, title }) => ({
      id: contentExt.id,
      pic: mediaUrl(iconUrl),
      title,
    }))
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
    if (!quiet) {
      showLoading('定位中...')
      // Satellites and maps may take long: nobody has to wait for them.
      await Promise.race([found, new Promise(resolve => setTimeout(resolve, 5000))])
      hideLoading()
    }
    const district = (await found)?.district
    if (district !== undefined) page.setButton(placeButton, { text: district || '重新定位' })
    else if (!quiet) toast('定位失败，请检查网络!')
    useHunlian().quyu = district ?? ''
  }

  async function refreshNickname() {
    const answer = await orNothing(queryNickname())
    const name = answer?.data?.nickName
    if (!answer?.isOk || !name || name === 'null') return
    storage.set('nickname', name)
    user.nickname = name
  }

  async function openNotices() {
    if (!noticeChannel) showLoading()
    const cateid = noticeChannel ?? (await findNotices())
    if (cateid) return openPage('/pages/care/index', { title: '通知公告', cateid })
    toast('网络开小差了，请检查您的网络状态！')
  }

  onShow(() => {
    if (!storage.get('token')) return
    void refreshMember()
    if (!isEarly) void awardPoints('DLCF00001')
  })
  onPullDown(() => Promise.all([loadNotices(), !banners.value?.length && loadBanners()]))
  onButton(index => index && findDistrict())

  void loadBanners()
  void loadNotices()
  void findDistrict({ quiet: true })
  if (storage.get('token')) void refreshNickname()

  return { banners, channels, notices, openNotices }
}
