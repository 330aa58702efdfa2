/*
 * Builds the sentence that tells how many questions a paper has, of which kinds and, if it is
 * scored, for how many points. The keys of lineNames drive it: each is extended with Count or
 * Score to find the matching fields, and their order is the order in the sentence.
 */
import type { QuestionName, QuizPaperInfo } from '@/services/quizzes'

const lineNames: Record<QuestionName, string> = {
  onlyChoice: '单选题',
  manyChoice: '多选题',
  onlyCompletion: '单项填空',
  manyCompletion: '多项填空',
  tfQuestion: '判断题',
  saQuestion: '简答题',
}

/** What a paper consists of, in one sentence. */
export function structureOf({ tbQa, questionCountMap }: QuizPaperInfo, { isScored }: { isScored: boolean }) {
  // For isRandom '0' the numbers come from the paper itself, otherwise from questionCountMap.
  const counts = tbQa.isRandom === '0' ? tbQa : questionCountMap
  const question = (Object.keys(lineNames) as QuestionName[])
    .filter(kind => Number(questionCountMap?.[`${kind}Count`]))
    .map(kind => ({
      name: lineNames[kind],
      count: Number(counts?.[`${kind}Count`] ?? 0),
      grade: tbQa[`${kind}Score`] ?? '',
    }))
  // Summed from the listed kinds, so the total agrees with the parts named after it.
  const questionCount = question.reduce((sum, { count }) => sum + count, 0)
  const total = isScored ? `总分${tbQa.countScore ?? ''}分，` : ''
  const lines = question.map(({ name, count, grade }) => `${name}${count}道${isScored ? `，每题${grade}分` : ''}`)
  return `本试题共计${questionCount}道试题，${total}其中：${lines.join('，')}`
}
