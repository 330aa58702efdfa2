import dayjs from 'dayjs'
import { accepted, answered, CallError, type Reply } from '@/common/http'
import { defineEvent, openPage, usePage, type PagePath } from '@/kit'
import type { QueryInput } from '@/kit/history'
import { convenientApi, myId, type ResumeRecord } from '@/services/local'
import { showToast } from '@/session/access'
import { defineHandover } from '../handover'

/** Its record is empty while the user has none. */
export const fetchOwnResume = async () => ({
  resume: (await accepted(convenientApi.queryResumeInfo({ userId: myId() }))) ?? {},
})

/** Not in the query: a reload would show a setting as it stood before it was changed. */
const toPersonalPage = defineHandover<ResumeRecord>()

export function openWithResume(path: PagePath, resume: ResumeRecord, query?: QueryInput) {
  toPersonalPage.give(resume)
  return openPage(path, query)
}

/** The resume that the opener has handed over. After a reload the service is asked for it. */
export const handedResume = async () => toPersonalPage.take() ?? (await fetchOwnResume()).resume

/** The name display has changed; `switchB` is true for the full name. */
export const getReal = defineEvent<{ switchB: boolean }>()

/** How a form ends: with the service's own words, and a moment later on the page below. */
export function useSendThenBack() {
  const page = usePage()
  return async (call: Promise<Reply>) => {
    const reply = await answered(call)
    if (!reply.isOk) throw new CallError('refused', reply)
    showToast(reply.msg)
    await page.leave(undefined, { wait: 1500 })
  }
}

/** The row of any date in a resume. */
export function dayRow() {
  const yearsAgo = (years: number) => dayjs().subtract(years, 'year').format('YYYY-MM-DD')
  return { kind: 'date', range: { from: yearsAgo(59), to: yearsAgo(0) } } as const
}

/** The end of a job that goes on. */
export const untilNow = '至今'

export function daysOf(jobTime?: string | null) {
  const [start, end] = (jobTime ?? '').split('~')
  return { start, end: end || untilNow }
}
