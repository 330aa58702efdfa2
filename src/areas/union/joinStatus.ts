import { networkText } from '@/common/http'
import { during, openPage, storage, tellUser, toast } from '@/kit'
import { MemberStatus, smcx, type MembershipStatus } from '@/services/membership'
import { loginPage } from '@/session/access'
import { admits, joinState, keepMember, realNamePage, showRefusal } from '@/session/memberGate'

export const hasMemberFlag = () => Number(storage.get('ishuiyuan')) === 1

/** Whether somebody is logged in. If not, the login page opens. */
export function demandLogin() {
  if (storage.get('token')) return true
  toast('请先登录!', { success: true })
  void openPage(loginPage)
  return false
}

export async function askStatus(loading: string): Promise<MembershipStatus> {
  const { data } = await during(loading, smcx())
  return data ?? { status: '' }
}

/**
 * Asks who wants one of the union's services. Resolves with the answer for a member; anyone else is taken at once
 * to what comes next: the login, the real-name check, or the state of the application.
 */
export async function findMember({ withIdentity = false, loading = '执行中...' } = {}): Promise<
  MembershipStatus | undefined
> {
  if (!demandLogin()) return undefined
  const answer = await askStatus(loading)
  const mayEnter = admits(answer, {
    // They fill in the next application.
    refused: ({ memName: name, cardNo: sfz }) => showRefusal(answer, withIdentity ? { name, sfz } : {}),
    underReview: () => openPage(joinState, { status: 'one' }),
    unverified: () => openPage(realNamePage),
    unknown: () => toast(networkText),
  })
  return mayEnter ? answer : undefined
}

/** Shows a member that there is nothing left to apply for. True once a member of the database has confirmed that. */
export async function showMembership({ status, applyId, laborunName }: MembershipStatus) {
  const union = laborunName ? `,所属工会为: ${laborunName}` : ''
  if (String(status) !== MemberStatus.joined) return tellUser(`您已是会员,无需申请入会${union}`)
  await openPage(joinState, { status: 'three', applyId })
  return false
}

/** The way into the union from its two descriptions. */
export async function join(options?: { withIdentity: boolean }) {
  const member = await findMember(options)
  if (member && (await showMembership(member))) keepMember({ status: MemberStatus.found, cardNo: member.cardNo })
}
