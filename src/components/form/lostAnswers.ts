import { CallError } from '@/common/http'
import { isOnline, topPage, type OpenPage, type PagePath } from '@/kit'
import { shownToast } from '@/kit/feedback'

const harmless = new WeakSet<object>()

/** For what a form sends ahead of its record, such as pictures or a code: when that fails, nothing has been stored yet. */
export async function beforehand<Result>(call: Promise<Result>): Promise<Result> {
  try {
    return await call
  } catch (reason) {
    if (reason instanceof CallError) harmless.add(reason)
    throw reason
  }
}

/** What a gateway says when it has waited for the service in vain. */
const gatewayGaveUp = [502, 504]

/** Whether the service may have stored what was sent, though nobody has heard so. */
function mayHaveArrived(reason: unknown) {
  if (!(reason instanceof CallError) || harmless.has(reason)) return false
  const { outcome, status } = reason
  return outcome === 'timeout' || (outcome === 'failed' && (status === undefined || gatewayGaveUp.includes(status)))
}

/** Keeps a record from being stored twice: after a try without an answer the user looks there before the next one. */
export function useLostAnswers(records: PagePath | (() => unknown)) {
  let isUnsure = false

  async function leadToRecords(page?: OpenPage) {
    const text = '没有收到回复，您的内容可能已经提交成功。请先查看记录，确认没有后再提交，以免重复。'
    if (!(await page?.ask({ text, confirmText: '查看记录', cancelText: '稍后再看' }))) return
    isUnsure = false
    await (typeof records === 'string' ? page?.open(records) : records())
  }

  return {
    async sendOnce(send: () => unknown) {
      const page = topPage.value
      if (isUnsure) return leadToRecords(page)
      // Without a network the call fails before it has left the phone.
      const hasLeft = isOnline()
      try {
        await send()
      } catch (reason) {
        if (!hasLeft || !mayHaveArrived(reason)) throw reason
        isUnsure = true
        // The client has blamed the network by now, over the place where the question appears.
        if (page?.isOnTop()) shownToast.value = undefined
        await leadToRecords(page)
      }
    },
  }
}
