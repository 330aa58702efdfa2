import type { CallError, Reply } from '@/common/http'
import { $fd } from '@/common/lock'
import { hideLoading, openPage, showLoading, storage, toast, openAddress } from '@/kit'
import { checkDoctor as queryDoctor, registerCareUser } from '@/services/care'
import { registerLawUser } from '@/services/law'
import { checkAuth, showToast } from '@/session/access'
import { memberGate, refreshMember } from '@/session/memberGate'

/** The entries that ask for more than their `auth` flag. */
const legal = 6
const questionnaires = 8
const care = 9
/** Other menus give the library's number to its description, which anyone may read. */
const library = '/pages/webs/shuwu/shuwu'

/** A service's failure counts as a refusal. Nothing comes back when the user has heard of it already. */
const answerOf = <Answer>(call: Promise<Reply<Answer>>) =>
  call.catch((reason: CallError) => (reason.isTold ? undefined : { isOk: false, data: undefined }))

/** The legal service has to know its user before it opens. */
async function open_legalService_client(url: string) {
  const answer = await answerOf(registerLawUser())
  if (!answer) return
  if (answer.isOk) void openAddress(url)
  else toast('暂不能使用法律服务')
}

async function open_heartCare_client() {
  const answer = await answerOf(registerCareUser())
  if (answer && !answer.isOk) toast('暂不能使用心理关怀')
}

/** Counsellors come in by the same entry as members, and land in their own home. */
async function checkDoctor() {
  showLoading('执行中......')
  const answer = await answerOf(queryDoctor())
  hideLoading()
  if (!answer) return
  if (!answer.isOk || !answer.data?.doctorId) return toast('暂不能使用心理关怀')
  await open_heartCare_client()
  storage.set('doctorId', answer.data.doctorId)
  void openPage('/pages/heartCareExpert/index', { type: 1 })
}

async function openCare(url: string) {
  if (!storage.get('ishuiyuan')) {
    showLoading('执行中......')
    // The flag of a member who has just logged in may still be on its way.
    if (!(await refreshMember())) return
    if (!storage.get('ishuiyuan')) return checkDoctor()
  }
  void open_heartCare_client()
  return openAddress(url)
}

const openQuestionnaires = () =>
  checkAuth(() => {
    if (storage.get('ishuiyuan')) return openPage('/pages/answerNotes/answerNotes')
    if (storage.get('isone_pipei'))
      return showToast('您不是本市职工，无法参与问卷调查,请联系所在工会管理员维护职工信息')
    return openPage('/pages/answerNotes/authentication/authentication')
  })

const auth_fn = (url: string, id: number) =>
  checkAuth(async () => {
    if (await memberGate('menu')) return id === legal ? open_legalService_client(url) : openAddress(url)
  })

/** Every tap on an entry of the home menus: it decides which checks apply before the entry's page opens. */
export const menu_fn = (url: string, auth: boolean, id: number) =>
  $fd.start({
    key: 'menu_fn',
    time: auth ? 2000 : 1000,
    success: () => {
      if (auth) return auth_fn(url, id)
      if (id === questionnaires) return openQuestionnaires()
      if (url === library) return checkAuth(() => openAddress(url, { phone: storage.get('phone') }))
      return id === care ? checkAuth(() => openCare(url)) : openAddress(url)
    },
  })
