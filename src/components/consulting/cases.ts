import { shallowRef } from 'vue'
import { dataOf, orNothing, rowsOf, wordless } from '@/common/http'
import { CaseStatus, OwnCaseFilter, type ConsultingCase, type ConsultingService } from '@/services/consulting'
import { caseReload } from './events'

export const isGoingOn = (record?: ConsultingCase | null) => Number(record?.status) === CaseStatus.goingOn

/** The details of a case name its pictures in one way, the open case in the other. */
export const picturesOf = (record?: ConsultingCase | null) =>
  record?.fileInfoList?.map(({ fileAddr }) => fileAddr) ?? record?.files ?? []

/** The case of a page that does without it if it must. */
export function useCase(service: ConsultingService, id: string) {
  const record = shallowRef<ConsultingCase | null>()
  const fetchCase = async () => (record.value = (await orNothing(dataOf(service.queryCase(id)))) ?? record.value)
  void fetchCase()
  caseReload.on(fetchCase)
  return record
}

/** All consultations that the user has begun as a member. An expert may be one too, and only the service tells the two apart. */
export async function fetchOwnCases(service: ConsultingService) {
  const cases: ConsultingCase[] = []
  for (let page = 1; ; page++) {
    const { rows, total = 0 } = await rowsOf(service.queryMyCases(OwnCaseFilter.all, page), wordless)
    cases.push(...rows)
    if (!rows.length || cases.length >= total) return cases
  }
}
