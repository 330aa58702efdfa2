/*
 * Takes the user into three union services: transfer, legal-person status and setting up a union
 * for a unit. Each entry stops at once unless demandLogin() says yes, then looks at the stored
 * member flag. With the flag no membership status is asked for; without it the status decides
 * between going on and a message or another page.
 */
import { networkText } from '@/common/http'
import { ask, openPage, tellUser, toast } from '@/kit'
import { queryTransferState } from '@/services/union'
import { admits, keepMember, realNamePage, showRefusal, type WaysIn } from '@/session/memberGate'
import { useUser } from '@/store/user'
import { askStatus, demandLogin, findMember, hasMemberFlag, showMembership } from './joinStatus'

const openTransferForm = () => openPage('/pages/form/shengqingzhuanhui/shengqingzhuanhui')

async function followTransferState() {
  // The code picks one way: 0 or 5 opens the form, 1 or 3 only tells the user to wait, 2 or 4
  // opens it after a confirmation. Other codes end here silently.
  const { code, msg, data } = await queryTransferState(useUser().usermsg.idCard || undefined)
  if (['0', '5'].includes(code)) return openTransferForm()
  if (['1', '3'].includes(code)) return tellUser('转会审核中，请耐心等待')
  if (!['2', '4'].includes(code)) return
  const text = `${msg},理由是：${data ?? ''}。是否重新申请转会？`
  if (await ask({ title: '温馨提示', text, confirmText: '申请转会' })) await openTransferForm()
}

const offer = (text: string, confirmText: string) => ask({ title: '温馨提示', text, confirmText })
const waysToTransfer: WaysIn = {
  refused: async answer =>
    (await offer('您的入会申请被拒绝，无法进行转会，是否查看入会拒绝原因？', '查看')) && showRefusal(answer),
  underReview: () => toast('入会申请审核中，暂时无法申请转会，请耐心等待！'),
  unverified: async () =>
    (await offer('会员才能申请转会，您目前还不是会员，请先入会', '立即入会')) && openPage(realNamePage),
  unknown: () => toast(networkText),
}

async function followMembership() {
  const answer = await askStatus('处理中...')
  if (!admits(answer, waysToTransfer)) return
  keepMember(answer, 'flag')
  await openTransferForm()
}

export async function enterTransfer() {
  if (demandLogin()) await (hasMemberFlag() ? followTransferState() : followMembership())
}

export async function enterLegalPerson() {
  if (!demandLogin()) return
  // findMember() runs only without the flag, and has already led a non-member elsewhere when it
  // gives undefined.
  if (hasMemberFlag() || (await findMember({ loading: '处理中...' }))) await openPage('/pages/form/frzgbl/frzgbl')
}

export async function enterUnitSetup() {
  if (!demandLogin()) return
  if (hasMemberFlag()) return openPage('/pages/form/dwjhsq/dwjhsq')
  const member = await findMember({ loading: '处理中...' })
  if (member) await showMembership(member)
}
