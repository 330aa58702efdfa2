/*
 * Fits the shared expert profile to lawyers by naming their service, their word for the office and
 * the pages that edit each part.
 */
import type { ProfileSide } from '@/components/consulting/expert/profile'
import { lawService } from '@/services/law/shared'

export const lawyerSide: ProfileSide = {
  service: lawService,
  office: '律所',
  editors: {
    phone: '/pages/lawyerItem/phone/phone',
    intro: '/pages/lawyerItem/personalProfile/personalProfile',
    labels: '/pages/lawyerItem/personalInforLabel/personalInforLabel',
  },
  introLines: 2,
  readsIdCard: true,
}
