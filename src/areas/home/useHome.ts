import { shallowRef } from 'vue'
import { hideLoading, locate, onButton, onPullDown, onShow, openPage, showLoading, storage, toast, usePage } from '@/kit'
import { mediaUrl, queryContentPage, queryHomeChannels, queryNoticeChannel } from '@/services/content'
import { smcx } from '@/services/membership'
import { queryNickname } from '@/services/sso'
import { isMember, keepMember } from '@/session/memberGate'
import { awardPoints } from '@/session/points'
import { useHunlian } from '@/store/hunlian'
import { useUser } from '@/store/user'

const relocate = '重新定位'
const placeButton = 1

/** What the entry page and its early form do alike: banners, notices, the district, and what each return brings up to date. */
export function useHome({ isEarly = false } = {}) {
  const page = usePage()
  const user = useUser()
  const banners = shallowRef<{ id: string; pic: string }[]>()
  const notices = shallowRef<string[]>([])
  const noticeChannel = shallowRef<string>()

  async function loadBanners() {
    const [channel] = (await queryHomeChannels()) ?? []
    const source = isEarly ? { channelIds: channel?.secondIds ?? '' } : { channelIds: 3129, channelOption: '1' }
    const rows = channel && (await queryContentPage({ ...source, page: 1, size: 5, typeIds: 175 }))
    banners.value = (rows?.content ?? []).map(row => ({ id: row.contentExt.id, pic: mediaUrl(row.iconUrl) }))
  }

  async function loadNotices() {
    noticeChannel.value = (await queryNoticeChannel())?.id
    if (!noticeChannel.value) return
    const rows = await queryContentPage({ channelIds: noticeChannel.value, page: 1, size: 5 })
    if (rows) notices.value = rows.content.map(({ title }) => title)
  }

  /** Finds the district for the title bar and for the dating pages. */
  async function findDistrict({ quiet = false } = {}) {
    page.setButton(placeButton, { text: '定位中' })
    if (!quiet) showLoading('定位中...')
    const place = await locate()
    if (!quiet) hideLoading()
    page.setButton(placeButton, { text: place?.district || relocate })
    if (!place && !quiet) toast('定位失败，请检查网络!')
    useHunlian().quyu = place?.district ?? ''
  }

  async function refreshNickname() {
    const answer = await queryNickname().catch(() => undefined)
    const name = answer?.data?.nickName
    if (Number(answer?.code) !== 0 || !name || name === 'null') return
    storage.set('nickname', name)
    user.nickname = name
  }

  async function refreshMember() {
    const answer = await smcx().catch(() => undefined)
    if (answer?.data && isMember(answer.data)) keepMember(answer.data)
  }

  async function openNotices() {
    if (!noticeChannel.value) await loadNotices()
    if (!noticeChannel.value) return toast('网络开小差了，请检查您的网络状态！')
    return openPage('/pages/care/index', { title: '通知公告', cateid: noticeChannel.value })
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

  return { banners, notices, openNotices }
}
