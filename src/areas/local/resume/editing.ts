import dayjs from 'dayjs'
import { answered, CallError, dataOf, type Reply } from '@/common/http'
import { askedHere, defineEvent, openPage, usePage, type PagePath } from '@/kit'
import type { QueryInput } from '@/kit/history'
import { convenientApi, type ResumeRecord } from '@/services/local'
import { ownId } from '@/services/whoIsHere'
import { showToast } from '@/session/access'
import { defineHandover } from '../handover'

let changes: Promise<unknown> = Promise.resolve()

/** Sends a change of the resume. Whoever asks for the resume meanwhile gets it with the change, also on another page. */
export function sendChange<Answer>(call: Promise<Answer>) {
  changes = Promise.allSettled([changes, call])
  return call
}

/**
 * Empty while the user has none, which the service may also say by a refusal. One that is known by its `id` is no less
 * there for that.
 */
export async function fetchOwnResume(id?: string): Promise<ResumeRecord> {
  await askedHere(changes)
  try {
    return (await dataOf(convenientApi.queryResumeInfo({ userId: ownId() }))) ?? {}
  } catch (reason) {
    const isRefusal = reason instanceof CallError && reason.outcome === 'refused' && reason.code !== '401'
    if (id || !isRefusal) throw reason
    return {}
  }
}

/** Not in the query: a reload would show a setting as it stood before it was changed. */
const toPersonalPage = defineHandover<ResumeRecord>()

export function openWithResume(path: PagePath, resume: ResumeRecord, query?: QueryInput) {
  toPersonalPage.give(resume.resumeId ? resume : undefined)
  return openPage(path, query)
}

/** The resume that the opener has handed over. Without one, as after a reload, the service is asked for it. */
export const handedResume = async (id?: string) => toPersonalPage.take() ?? (await fetchOwnResume(id))

/** The name display has changed; `switchB` is true for the full name. */
export const getReal = defineEvent<{ switchB: boolean }>()

/** How a form ends: with the service's own words, and a moment later on the page below. */
export function useSendThenBack() {
  const page = usePage()
  return async (call: Promise<Reply>) => {
    const reply = await answered(sendChange(call))
    if (!reply.isOk) throw new CallError('refused', reply)
    showToast(reply.msg)
    await page.leave(undefined, { wait: 1500 })
  }
}

/** The row of any date in a resume. Its wheels start on today unless told. */
export function dayRow(startYearsAgo = 0) {
  const yearsAgo = (years: number) => dayjs().subtract(years, 'year').format('YYYY-MM-DD')
  return { kind: 'date', range: { from: yearsAgo(59), to: yearsAgo(0) }, start: yearsAgo(startYearsAgo) } as const
}

/** The end of a job that goes on. */
export const untilNow = '至今'

export function daysOf(jobTime?: string | null) {
  const [start, end] = (jobTime ?? '').split('~')
  return { start, end: end || untilNow }
}
