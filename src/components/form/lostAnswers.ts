import { reactive } from 'vue'
import { isInDoubt } from '@/common/http'
import { ask, keepDraft, openPage, toast, topPage, type PagePath } from '@/kit'
import { shownToast } from '@/kit/feedback'

const doubt = '没有收到回复，您的内容可能已经提交成功。请先查看记录，确认没有后再提交，以免重复。'

type Doubt = 'open' | 'seen'

/**
 * Keeps a record from being stored twice: after a try without an answer, or one that a reload cut off, the user looks
 * there before the next one.
 */
export function useLostAnswers(records: PagePath | (() => unknown)) {
  /** The tries that may have arrived, by what each is about where a page sends several things. */
  const doubts = reactive(new Map<string, Doubt>())
  const kept = keepDraft(() => JSON.stringify([...doubts]), 'doubts')
  for (const [about, state] of JSON.parse(kept ?? '[]') as [string, Doubt][]) doubts.set(about, state)

  async function leadToRecords(about: string) {
    if (!(await ask({ text: doubt, confirmText: '查看记录', cancelText: '稍后再看' }))) return
    doubts.set(about, 'seen')
    await (typeof records === 'string' ? openPage(records) : records())
  }

  return {
    /** Whether anything may have arrived unheard, seen or not: the user alone knows what the records said. */
    isInDoubt: () => doubts.size > 0,
    /** Gives `true` once it has surely arrived. */
    async sendOnce(send: () => unknown, about = '') {
      if (doubts.get(about) === 'open') return leadToRecords(about)
      const page = topPage.value
      doubts.set(about, 'open')
      try {
        await send()
        doubts.delete(about)
        return true
      } catch (reason) {
        if (!isInDoubt(reason)) {
          doubts.delete(about)
          throw reason
        }
        if (page && !page.isOpen()) return toast(doubt, { ms: 4000 })
        // The client has blamed the network by now, over the place where the question appears.
        if (page?.isOnTop()) shownToast.value = undefined
        await leadToRecords(about)
      }
    },
  }
}
