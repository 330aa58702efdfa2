/*
 * Pairs tab labels with the filters that fetch their letters. Own tabs all set isMy; public ones
 * all ask for published letters, and only the first of them sets isZgfww.
 */
import { LetterAccess, LetterStatus, type LetterFilter } from '@/services/union'

export interface LetterTab {
  label: string
  filter: LetterFilter
}

const { published } = LetterAccess
const { awaitingReply, replied } = LetterStatus

export const ownTabs: LetterTab[] = [
  { label: '全部', filter: { isMy: 'ofCourse' } },
  { label: '待回复', filter: { status: awaitingReply, isMy: 'ofCourse' } },
  { label: '已回复', filter: { status: replied, isMy: 'ofCourse' } },
]
export const publicTabs: LetterTab[] = [
  { label: '全部', filter: { isZgfww: 'kek', isOpen: published } },
  { label: '待回复', filter: { status: awaitingReply, isOpen: published } },
]
