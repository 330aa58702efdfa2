import { ref } from 'vue'
import { isSame } from '@/common/texts'
import { useAnswers } from '@/components/form/useAnswers'
import { storage } from '@/kit'
import type { CategoryItem } from '@/services/local'

/** The job list's tabs and the talent search's, by the `display` under which the position picker knows them. */
const keys = { 1: 'convenienceJobCat', 2: 'convenienceResumeCat' } as const
const all: CategoryItem = { id: -1, categoryName: '全部' }

export const isAll = ({ id }: Pick<CategoryItem, 'id'>) => isSame(id, all.id)

/** The positions that a list has as tabs behind "全部". */
export function storedPositions(display: string | number | undefined): CategoryItem[] {
  const key = keys[Number(display) as keyof typeof keys]
  const stored = key && storage.get(key)
  return Array.isArray(stored) ? stored.filter(tab => tab?.categoryName && !isAll(tab)) : []
}

/** Tabs that the user chooses, and that stay on the phone. */
export function usePositionTabs(display: keyof typeof keys) {
  const tabs = ref([all, ...storedPositions(display)])
  const chosen = ref(0)
  /** Counts the returns from the picker: each starts the list again. */
  const edition = ref(0)

  const askPositions = useAnswers<CategoryItem[]>('/pages/convenience/job/jobCategory', positions => {
    tabs.value = [all, ...positions]
    storage.set(keys[display], tabs.value)
    chosen.value = 0
    edition.value++
  })
  const chooseTabs = () => askPositions({ display })
  const positionType = () => (chosen.value ? tabs.value[chosen.value].id : undefined)

  return { tabs, chosen, edition, chooseTabs, positionType }
}
