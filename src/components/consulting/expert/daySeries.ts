/*
 * Says which counts of a day become lines of a chart, in what colour, and how the day is labelled.
 */
import type { DayCounts } from '@/services/consulting'

/** One line of a chart. */
export interface DaySeries {
  name: string
  count: Exclude<keyof DayCounts, 'date'>
  colour: string
}

const [orange, blue, violet] = ['#f87c03', '#388afa', '#8450f4']

export const caseSeries: DaySeries[] = [
  { name: '完结数', count: 'countOfFinished', colour: orange },
  { name: '咨询数', count: 'countOfCase', colour: blue },
  { name: '好评数', count: 'countOfEvaluate', colour: violet },
]
export const aidSeries: DaySeries[] = [
  { name: '完结数', count: 'countOfFinished', colour: orange },
  { name: '援助数', count: 'countOfCase', colour: blue },
]
export const questionSeries: DaySeries[] = [
  { name: '回复数', count: 'countOfReply', colour: orange },
  { name: '采纳数', count: 'countOfAdopt', colour: blue },
]

/**
 * The third part of a date split at hyphens: "2024-05-07" gives "07日". Without a date only "日" is
 * left.
 */
export const dayLabel = ({ date }: DayCounts) => `${date?.split('-')[2] ?? ''}日`
