import { ref, shallowRef } from 'vue'
import { orNothing, recordOf, wordless } from '@/common/http'
import { fetchOwnRecord } from '@/components/consulting/expert/profile'
import { ask, onShow, openPage, storage, usePage } from '@/kit'
import type { LawyerRecord } from '@/services/consulting'
import { queryLawyerByUser } from '@/services/law/consultations'
import { lawService } from '@/services/law/shared'
import { checkLawyerInfo } from '@/services/law/workbench'

/** Each time a home is shown: finds the lawyer behind the login, and asks for what the profile lacks. */
export function useLawyerIdentity() {
  const page = usePage()
  const lawyerId = ref(lawService.expertId())
  const lawyer = shallowRef<LawyerRecord>()

  async function getLawyerId() {
    const found = await orNothing(recordOf(queryLawyerByUser(), wordless))
    if (!found?.id) return
    storage.set('lawyerId', found.id)
    lawyerId.value = found.id
    lawyer.value = (await fetchOwnRecord(lawService)) ?? lawyer.value
  }

  async function isLawyerInfo() {
    const check = await orNothing(checkLawyerInfo())
    const lookup = getLawyerId()
    // Each coming back asks anew.
    if (check?.code !== '1' || !page.isOnTop()) return
    if (!(await ask({ title: '提示', text: check.msg, confirmText: '去完善' }))) return page.back()
    // The editor can't do without the id.
    await lookup
    await openPage('/pages/lawyerItem/personalInfor/personalInfor', { id: lawyerId.value })
  }

  onShow(isLawyerInfo)
  return { lawyerId, lawyer }
}
