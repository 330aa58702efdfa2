import { useForm, useLeaveGuard, type Form } from '@/components/form/useForm'
import type { PagePath } from '@/kit'

/** What an expert has typed under each question, by its id. */
export type Answers = Form<Record<string, string>>

/** It outlives a reload of the list, and isn't left without a question. `records` lists the questions that were answered. */
export function useAnswers(records: PagePath): Answers {
  const answers = useForm<Record<string, string>>({}, [], { records })
  useLeaveGuard(answers, {}, () => Object.values(answers.values).some(Boolean))
  return answers
}
