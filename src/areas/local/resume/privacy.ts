import { computed, ref } from 'vue'
import { accepted } from '@/common/http'
import { convenientApi, Flag, type ResumeRecord } from '@/services/local'
import { handedResume, sendChange } from './editing'

export const nameDisplays = { full: '真实姓名', surname: 'X先生 / 女士' }

/** One of the resume's two switches. */
export function useResumeSwitch(field: 'isShow' | 'realNameShow') {
  const resume = ref<ResumeRecord>({})
  const isOn = computed(() => Number(resume.value[field]) === Flag.yes)
  const isBusy = ref(false)

  async function load() {
    resume.value = { ...(await handedResume()) }
    return true
  }

  /**
   * It moves at once, and moves back unless the service agrees: nobody must believe a resume hidden that isn't.
   * Meanwhile it is locked, or two refusals would put it back to where the first tap had moved it.
   */
  async function flip() {
    const { resumeId = '', [field]: before } = resume.value
    const wanted = isOn.value ? Flag.no : Flag.yes
    resume.value[field] = wanted
    isBusy.value = true
    try {
      const change = field === 'isShow' ? ({ isShow: wanted } as const) : ({ realNameShow: wanted } as const)
      await accepted(sendChange(convenientApi.updaterResume({ resumeId, ...change })))
    } catch (reason) {
      resume.value[field] = before
      throw reason
    } finally {
      isBusy.value = false
    }
  }

  return { resume, isOn, isBusy, load, flip }
}
