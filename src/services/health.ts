import { clientsFor } from '@/common/http'
import { storage } from '@/kit'

const { $http2 } = clientsFor(0)

/** 0 cancels, 1 signs up, 2 reports the arrival at a check-up of the health station. */
export const editTbHealthPer = (healthId: string, status: 0 | 1 | 2) =>
  $http2.post('/api/health/tbHealthPer/editTbHealthPer', { idCard: storage.get('idCard'), healthId, status })
