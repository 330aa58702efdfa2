import { useForm, useLeaveGuard } from '@/components/form/useForm'

/** What an expert has typed under each question, by its id: it outlives a reload of the list, and isn't left without a question. */
export function useAnswers() {
  const form = useForm<Record<string, string>>({})
  useLeaveGuard(form, {}, () => Object.values(form.values).some(Boolean))
  return form.values
}
