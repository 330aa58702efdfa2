import { shallowRef } from 'vue'
import { dataOf, orNothing } from '@/common/http'
import { CaseStatus, type ConsultingCase, type ConsultingService } from '@/services/consulting'

export const isGoingOn = (record?: ConsultingCase | null) => Number(record?.status) === CaseStatus.goingOn

/** The details of a case name its pictures in one way, the open case in the other. */
export const picturesOf = (record?: ConsultingCase | null) =>
  record?.fileInfoList?.map(({ fileAddr }) => fileAddr) ?? record?.files ?? []

/** The case of a chat that does without it if it must. */
export function useCase(service: ConsultingService, id: string) {
  const record = shallowRef<ConsultingCase | null>()
  void orNothing(dataOf(service.queryCase(id))).then(found => (record.value = found))
  return record
}
