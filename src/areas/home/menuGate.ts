import type { CallError, Reply } from '@/common/http'
import { $fd } from '@/common/oneTap'
import { isSame } from '@/common/texts'
import { during, openAddress, openPage, storage, toast, topPage } from '@/kit'
import { checkDoctor as queryDoctor, registerCareMember, registerCareUser } from '@/services/care'
import { registerLawUser } from '@/services/law'
import { checkAuth, loginPage, showToast } from '@/session/access'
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
async function open_legalService_client(url: string, say: (text: string) => void) {
  const answer = await answerOf(registerLawUser())
  if (answer?.isOk) void openAddress(url)
  else if (answer) say('暂不能使用法律服务')
}

const noCare = '暂不能使用心理关怀'
async function open_heartCare_client() {
  const answer = await answerOf(registerCareUser())
  if (answer && !answer.isOk) toast(noCare)
}

/** Members don't wait for their registration. That it was refused is told over the page that has opened meanwhile. */
async function openCare(url: string) {
  const registration = answerOf(registerCareMember())
  await openAddress(url)
  const opened = topPage.value
  void registration.then(answer => answer && !answer.isOk && opened?.isOnTop() && toast(noCare, { anywhere: true }))
}

/** The flag of a member who has just logged in may still be on its way. */
async function turnsOutMember() {
  if (storage.get('token')) await refreshMember()
  return !!storage.get('ishuiyuan')
}

/**
 * Counsellors come in by the same entry as members, and land in their own home unless they are members too. `mode` 1 opens
 * `url` for anybody.
 */
async function checkDoctor(url: string, mode: 0 | 1) {
  const [answer, isMember] = await during('执行中......', Promise.all([answerOf(queryDoctor()), turnsOutMember()]))
  const doctorId = answer?.isOk && answer.data?.doctorId
  if (doctorId) storage.set('doctorId', doctorId)
  if (isMember) return openCare(url)
  if (!answer) return
  if (doctorId) await open_heartCare_client()
  if (mode === 1) return openAddress(url)
  return doctorId ? openPage('/pages/heartCareExpert/index', { type: 1 }) : toast(noCare)
}

function openQuestionnaires() {
  if (!storage.get('token')) {
    showToast('请先登录')
    return openPage(loginPage)
  }
  if (storage.get('ishuiyuan')) return openPage('/pages/answerNotes/answerNotes')
  if (storage.get('isone_pipei')) return showToast('您不是本市职工，无法参与问卷调查,请联系所在工会管理员维护职工信息')
  return openPage('/pages/answerNotes/authentication/authentication')
}

const auth_fn = (url: string, id: number, isEarly: boolean) =>
  checkAuth(async () => {
    if (!(await memberGate('menu'))) return
    return isSame(id, legal) ? open_legalService_client(url, isEarly ? showToast : toast) : openAddress(url)
  })

/**
 * Decides which checks apply before the page of a menu's entry opens.
 * On the early home the library and the care service are entries like any other.
 */
function enter(url: string, auth: boolean, id: number, isEarly: boolean) {
  if (auth) return auth_fn(url, id, isEarly)
  if (isSame(id, questionnaires)) return openQuestionnaires()
  if (isEarly) return openAddress(url)
  if (url === library) return checkAuth(() => openAddress(url, { phone: storage.get('phone') }))
  if (isSame(id, care)) return checkAuth(() => (storage.get('ishuiyuan') ? openCare(url) : checkDoctor(url, 0)))
  return openAddress(url)
}

/**
 * Every tap on an entry of the home menus. The next one counts once this has led somewhere, or takes too long.
 * Whoever has gone back meanwhile doesn't wait for it on another page.
 */
export function menu_fn(url: string, auth: boolean, id: number, { isEarly = false } = {}) {
  const key = `menu_fn ${topPage.value!.key}`
  return $fd.start({
    key,
    time: auth ? 2000 : 1000,
    success: () => Promise.resolve(enter(url, auth, id, isEarly)).finally(() => $fd.stop(key)),
  })
}
