/*
 * Turns taps on a home page into opened pages, toasts or questions, and loads the news of its
 * channels. Guarded entries first check the login, the member flag or a service's answer, while
 * those in `openers` go straight ahead. `useHomeEntries` joins them with the state of
 * `useChannelNews`, which is made anew for each call, so two pages don't share loaded news.
 */
import { ref, watch, type Ref } from 'vue'
import { orNothing } from '@/common/http'
import { $fd } from '@/common/oneTap'
import { pause } from '@/common/pause'
import type { Numeric } from '@/common/records'
import { openAddress, openPage, storage, toast, type OpenPage } from '@/kit'
import { checkDoctor, registerCareUser } from '@/services/care'
import { detailIdOf, mediaUrl, queryContentPage, type HomeChannel } from '@/services/content'
import { checkLawyer, registerLawUser } from '@/services/law'
import { checkAuth, loginPage, showToast } from '@/session/access'
import { memberGate } from '@/session/memberGate'
import { useUser } from '@/store/user'
import { rowsOrNothing } from '../useHome'

/** Ways from a home into the union's services: the member, the lawyer and the counsellor have ways of their own. */

/** Not a number when no answer came. */
const answerCode = async (call: Promise<{ code: Numeric }>) => Number((await orNothing(call))?.code)
/**
 * Both 1 and '1' count; a flag that was never stored becomes NaN and counts as no.
 */
const isKnownMember = () => Number(storage.get('ishuiyuan')) === 1

const letterPage = '/pages/form/woyaoxiexin/woyaoxiexin1'
/** Letters to the chairman are for members; every other entry opens at once. */
export async function menun1({ url }: { url?: string }) {
  if (!url) return
  if (url !== letterPage || isKnownMember()) return openAddress(url)
  if (!storage.get('token')) {
    showToast('请先登录!')
    // Leaves the toast a second and a half before the login page opens.
    await pause(1500)
    await openPage(loginPage)
  } else if (await memberGate('letter')) await openAddress(url)
}

/**
 * The member gate is asked inside the hold, so the check and the opening share the key
 * 'my_youhui'.
 */
export const my_youhui = () =>
  checkAuth(() =>
    $fd.hold('my_youhui', async () => {
      if (await memberGate('featured')) await openPage('/pages/puhui/my_youhuijuan/my_youhuijuan', { froms: 'index' })
    }),
  )

/** A service that has to know its user before it opens. */
const registerThenOpen = (
  register: () => Promise<{ code: Numeric }>,
  path: string,
  refusal: string,
  noMember: () => void,
) =>
  checkAuth(async () => {
    // Comes before the registration, so someone without the flag causes no request.
    if (!isKnownMember()) return noMember()
    // A code of '0' becomes 0 and opens the page, any other number shows the refusal, and a
    // missing answer gives NaN, which adds no word here.
    const code = await answerCode(register())
    if (code === 0) return openAddress(path)
    if (!Number.isNaN(code)) toast(refusal)
  })

export const flfw = () =>
  registerThenOpen(registerLawUser, '/pages/legalService_client/index/index', '暂不能使用法律服务', () =>
    showToast('请先入会!'),
  )
const open_heartCare_client = () =>
  registerThenOpen(registerCareUser, '/pages/heartCare_client/index/index', '暂不能使用心理关怀', () =>
    toast('您还不是会员，请先入会', { ms: 3000 }),
  )

/**
 * Registers the user, then asks whether they are a counsellor; each step needs the one before it
 * to succeed.
 */
export async function heartCare() {
  if ((await answerCode(registerCareUser())) !== 0) return
  const answer = await orNothing(checkDoctor())
  if (Number(answer?.code) === 1) return showToast('您还不是心理咨询专家!')
  if (!answer?.isOk || !answer.data?.doctorId) return
  // Stored before the page opens, so the id is in place when that page starts.
  storage.set('doctorId', answer.data.doctorId)
  return openPage('/pages/heartCareExpert/index')
}

export async function lawyerItem() {
  const code = await answerCode(registerLawUser())
  // These two codes lead to the login. NaN is not among them, so a missing answer goes on to the
  // next check and ends there.
  if ([1, 10000].includes(code)) {
    showToast('请先登录')
    return openPage(loginPage)
  }
  if (code !== 0) return
  const answer = await answerCode(checkLawyer())
  // As above, 0 lets the user in, another number is a refusal, and NaN passes without a toast.
  if (answer === 0) return openPage('/pages/lawyerItem/index/index')
  if (!Number.isNaN(answer)) showToast('您还不是律师')
}

/**
 * A content row cut down to what the home shows; `getlists_id` fills it, and `isVideo` chooses the
 * page that `go_detailView` opens.
 */
export interface NewsEntry {
  id: string
  title: string
  desc: string
  times: string
  pic: string
  isVideo: boolean
}

/** The news of the home channels, one channel at a time; each is asked for once. */
function useChannelNews(homeChannels: Ref<HomeChannel[]>) {
  const channels = ref<(HomeChannel & { loadText: string; list: NewsEntry[]; isLoaded: boolean })[]>([])
  const current = ref(0)

  // Loads the news of the current channel. The channel is picked before the wait, so a late answer
  // still lands where it belongs after a change of tab. On failure `isLoaded` stays false, and the
  // next visit asks again.
  async function getlists_id() {
    const channel = channels.value[current.value]
    const rows =
      channel &&
      (await rowsOrNothing(queryContentPage({ channelIds: channel.secondIds, page: 1, size: 100, typeIds: 283 })))
    // Covers both an index without a channel and a request without an answer; an empty list passes
    // and counts as loaded.
    if (!rows) return
    channel.list = rows.map(row => ({
      id: detailIdOf(row),
      title: row.title,
      desc: row.description,
      times: row.releaseTime,
      pic: mediaUrl(row.iconUrl),
      isVideo: row.channelName === '焦点点播',
    }))
    // Nine rows read '没有更多了', ten read '上拉加载更多'.
    channel.loadText = channel.list.length < 10 ? '没有更多了' : '上拉加载更多'
    channel.isLoaded = true
  }

  async function changeTab(index: number) {
    // `current` starts at 0, so `changeTab(0)` loads nothing at first; the first channel needs a
    // call of `getlists_id`.
    if (index === current.value) return
    // Must be set before the load, which reads it to find its channel.
    current.value = index
    if (!channels.value[index]?.isLoaded) await getlists_id()
  }

  const onChangeTab = ({ detail }: { detail: { current: number } }) => changeTab(detail.current)

  const unloaded = (channel: HomeChannel) => ({ ...channel, loadText: '上拉加载更多', list: [], isLoaded: false })
  // Runs at once for channels that are already there. Each replacement drops the loaded news but
  // leaves `current` as it is.
  watch(homeChannels, found => (channels.value = found.map(unloaded)), { immediate: true })
  return { channels, current, changeTab, onChangeTab, getlists_id }
}

const go_detailView = ({ id, isVideo }: NewsEntry) =>
  openPage(isVideo ? '/pages/business/news_video/news_video' : '/pages/business/detailsContent/detailsContent', {
    content: id,
  })
const go_list = (id: string, title: string) => openPage('/pages/cms/list/list', { title, id })

/** Plain ways without a check. */
const openers = {
  menun2: (url: string) => openAddress(url),
  openBusiness: (url: string) => openAddress(url),
  openBusiness1: () => showToast('正在开发中...敬请期待！'),
  abc: () => openPage('/pages/legalService_client/index/index'),
  tekunCard: () => openPage('/pages/tekunzheng/tekunzheng'),
  answerNotes: () => openPage('/pages/answerNotes/authentication/authentication'),
  mincClassroom: () => openPage('/pages/minClassroom/classroomList/classroomList'),
  xinli: () => openPage('/pages/cs/cs'),
  opendabing: () => openPage('/pages/dabing/index/index'),
  sijisong: () => openPage('/pages/cms/sijisong/sijisong'),
  deptChange: () => openPage('/pages/dept/deptMatrix/deptMatrix'),
}

/** All of them, for a home page and the channels that it has loaded. */
export const useHomeEntries = (page: Pick<OpenPage, 'setButton'>, channels: Ref<HomeChannel[]>) => ({
  menun1,
  my_youhui,
  flfw,
  open_heartCare_client,
  heartCare,
  lawyerItem,
  go_detailView,
  go_list,
  ...openers,
  ...useChannelNews(channels),
  // Reads the name at the moment of the call, so a later change needs another call; an empty name
  // falls back too.
  showDept: () => page.setButton(0, { text: useUser().joinDeptName || 'Quenlo工会' }),
  // Changes the row itself, so whatever shows its `url` turns to the placeholder.
  imageError: (row: { url?: string }) => void (row.url = '/static/loading/nopic.png'),
})
