import { accepted } from '@/common/http'
import { entryFor, type Numeric } from '@/common/records'
import { regions } from '@/components/form/regions'
import { pathOf } from '@/components/form/rows'
import { ask, defineEvent, openPage } from '@/kit'
import {
  revocation,
  SetupStatus,
  type MemberDictionaryItem,
  type SetupSheet,
  type UnionSetupApplication,
} from '@/services/union'

interface SetupState {
  text: string
  colour: string
  /** What the list offers beside looking at it. */
  offers?: 'revoke' | 'edit'
}
const states: Record<SetupStatus, SetupState> = {
  [SetupStatus.received]: { text: '待审核', colour: 'var(--ink)', offers: 'revoke' },
  [SetupStatus.waiting]: { text: '待审核', colour: '#a35f00', offers: 'revoke' },
  [SetupStatus.approved]: { text: '已通过', colour: '#157f43' },
  [SetupStatus.refused]: { text: '被拒绝', colour: 'var(--red-text)', offers: 'edit' },
  [SetupStatus.saved]: { text: '待提交', colour: 'var(--ink)', offers: 'edit' },
  [SetupStatus.revoked]: { text: '已撤销', colour: 'var(--red-text)', offers: 'edit' },
}
export const stateOf = ({ status }: Pick<UnionSetupApplication, 'status'>): Partial<SetupState> =>
  entryFor(states, Number(status)) ?? {}

/** More than 15 staff elect a committee. */
export const endingFor = (staffNumber?: Numeric) => (Number(staffNumber) > 15 ? '工会委员会' : '工会')
export const unionNameOf = ({ planLaborunName, staffNumber }: Partial<SetupSheet>) =>
  planLaborunName && planLaborunName + endingFor(staffNumber)

export const toMinutes = (time?: string) => (time?.length === 19 ? time.slice(0, -3) : time)

export const regionCodesOf = ({ provinceCode, cityCode, districtCode }: Partial<SetupSheet>) =>
  [provinceCode, cityCode, districtCode].filter(Boolean).join('-')

/** As the service names them, or else as the app's own table does. */
export function regionNamesOf(application: Partial<UnionSetupApplication>) {
  const { provinceCodeName, cityCodeName, districtCodeName } = application
  if (provinceCodeName) return [provinceCodeName, cityCodeName, districtCodeName].filter(Boolean)
  return pathOf(regions, regionCodesOf(application)).map(({ text }) => text)
}

export const openSetupDetail = ({ status, id }: Pick<UnionSetupApplication, 'status' | 'id'>) =>
  openPage('/pages/union/apply/infoUnionApply', { status, id })
export const openSetupForm = (id?: string, page?: 'info') => openPage('/pages/union/apply/editUnionApply', { id, page })

/** An application was to be revoked: whatever came of it, the pages that show it ask again. */
export const revocationTried = defineEvent()

/** Takes an application out of review, and opens it to be changed. */
export async function revoke(id: string, from?: 'info') {
  const text = ' 申请撤销后如果需要建会，则需要再次提交申请，是否确认撤回？'
  if (!(await ask({ title: '撤销申请', text, confirmText: '是', cancelText: '否' }))) return
  await accepted(revocation(id)).finally(revocationTried.emit)
  await openSetupForm(id, from)
}

/** Whoever opens the audit view hands it the unit types this way. */
export const toSecondPage = defineEvent<MemberDictionaryItem[]>()
