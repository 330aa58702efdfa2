/*
 * Configures the shared expert profile for the care service; its editor paths must match routes in
 * the area's `pages`.
 */
import type { ProfileSide } from '@/components/consulting/expert/profile'
import { careService } from '@/services/care/consultations'

export const counsellorSide: ProfileSide = {
  service: careService,
  office: '诊所',
  editors: {
    phone: '/pages/heartCareExpert/phone/phone',
    intro: '/pages/heartCareExpert/personalProfile/personalProfile',
    labels: '/pages/heartCareExpert/personalInforLabel/personalInforLabel',
  },
  introLines: 1,
  namesAuthor: true,
}
