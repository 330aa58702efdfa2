/*
 * Checks the choices in a vote against two kinds of limits and words the messages for them.
 * hintOf, tooMany and tooFew look at one item and share limitOf, where 0 stands for no limit;
 * overQuota looks across all answers at how often one option was chosen. The three checks return
 * undefined when there is nothing to object to.
 */
import type { Numeric } from '@/common/records'
import { QuestionKind, type OptionQuota, type VoteItem } from '@/services/quizzes'
import type { Answers, Values } from './answers'

export const isMultiple = ({ voteType }: VoteItem) => Number(voteType) === QuestionKind.manyChoice

/**
 * Single-choice items get 0 whatever their values say, and so does a missing or unreadable value.
 */
const limitOf = (item: VoteItem, value?: Numeric) => (isMultiple(item) && Number(value)) || 0

export function hintOf(item: VoteItem) {
  const [least, most] = [limitOf(item, item.minValue), limitOf(item, item.maxValue)]
  // With 2 and 2 the hint names just 2; with 2 and 4 it gives the range 2-4.
  if (least && most) return least === most ? `请选择${least}项` : `请选择${least}-${most}个选项`
  if (most) return `最多选择${most}个选项`
  return least ? `最少选择${least}个选项` : ''
}

export function tooMany(item: VoteItem, chosen: Values) {
  const most = limitOf(item, item.maxValue)
  return most && chosen.length > most ? `最多只能选择${most}项!` : undefined
}

/** An item without any choice is passed over, not short of choices. */
export function tooFew(item: VoteItem, chosen: Values) {
  const least = limitOf(item, item.minValue)
  return chosen.length && chosen.length < least ? `此投票最少需要选择${least}项` : undefined
}

export function overQuota(quotas: OptionQuota[], answers: Answers) {
  // Ids are compared strictly with the stored strings, hence the String() around itemId below.
  const timesChosen = (id: string) => answers.filter(({ values }) => values.includes(id)).length
  const passed = quotas.find(({ itemId, weightCount }) => timesChosen(String(itemId)) > Number(weightCount))
  return passed && `${passed.itemName}只能选择${passed.weightCount}次`
}
