import { showToast } from '@/session/access'
import { realNamePage } from '@/session/memberGate'
import { roundAmount, type Bill } from '../medical/bills'
import { offer } from '../medical/gate'

/** The plain invitation to join, where `asMember` says more exactly what is missing. */
export const offerJoining = () => offer('友情提示', '会员才能执行本操作，请您点击下方按钮先去入会！', realNamePage)

/** For a field that rounds as it is left; amounts are rounded when the claim is sent. */
export function roundAndTell(bill: Bill) {
  if (roundAmount(bill)) showToast('票据金额只能为整数，已自动为您四舍五入!')
}
