import { accepted } from '@/common/http'
import { entryFor, type Numeric } from '@/common/records'
import { ask, openPage } from '@/kit'
import { CertificationStatus, convenientApi } from '@/services/local'
import { showToast } from '@/session/access'

/** The publish tab passes its own entry's number as `type`: 4 is moving, 5 cleaning, anything else repair. */
export const industryOf = (type?: Numeric) => ({ 4: 3, 5: 1 })[Number(type)] ?? 2

/** Whoever is certified meets none, and whoever isn't yet may see to it. */
const obstacles: Record<CertificationStatus, string> = {
  [CertificationStatus.passed]: '',
  [CertificationStatus.none]: '',
  [CertificationStatus.inReview]: '正在审核中，请耐心等待',
  [CertificationStatus.refused]: '审核不通过，请联系管理员',
  [CertificationStatus.userDisabled]: '用户已停用，请联系管理员',
}

/** Only who is certified for an industry offers its services. */
export async function openOfferForm(type: number) {
  const certification = await accepted(convenientApi.queryAuthIsOrNo({ industry: industryOf(type) }))
  const status = Number(certification?.authStatus)
  const obstacle = entryFor(obstacles, status)
  if (obstacle) return showToast(obstacle)
  if (status !== CertificationStatus.none) return openPage('/pages/convenience/publish/publishService', { type })
  if (await ask({ title: '提示', text: '您还未个人认证，请先进行个人认证', confirmText: '去认证' }))
    await openPage('/pages/convenience/qualification/personalQualification', { type })
}
