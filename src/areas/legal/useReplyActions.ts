import { ref } from 'vue'
import type { LawyerReply } from '@/services/consulting'
import { adopt, chatAboutReply } from './directCases'

/** What can be done with a lawyer's answer. */
export function useReplyActions(onAdopted: () => unknown) {
  /** The position of the answer whose menu is open. */
  const openMenu = ref<number>()

  function fun_more(index: number) {
    openMenu.value = openMenu.value === index ? undefined : index
  }
  async function fun_take(reply: LawyerReply) {
    openMenu.value = undefined
    if (await adopt(reply)) onAdopted()
  }
  function open_chat(reply: LawyerReply) {
    openMenu.value = undefined
    return chatAboutReply(reply)
  }
  return { openMenu, fun_more, fun_take, open_chat }
}
