import type { LetterFilter } from '@/services/union'

export interface LetterTab {
  label: string
  filter: LetterFilter
}

export const ownTabs: LetterTab[] = [
  { label: '全部', filter: { isMy: 'ofCourse' } },
  { label: '待回复', filter: { status: 3, isMy: 'ofCourse' } },
  { label: '已回复', filter: { status: 4, isMy: 'ofCourse' } },
]
export const publicTabs: LetterTab[] = [
  { label: '全部', filter: { isZgfww: 'kek', isOpen: 0 } },
  { label: '待回复', filter: { status: 3, isOpen: 0 } },
]
