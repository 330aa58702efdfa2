import { postDirectly } from './client'
import type { LetterAccess } from './codes'
import type { DictionaryCode } from './joining'

/** A letter to the chairman as it is sent. */
interface Letter {
  userName: string | null
  phone: string
  title: string
  content: string
  letterType: DictionaryCode
}

export interface LetterRecord extends Letter {
  id: string
  /** One of `LetterStatus`. */
  status: number | string
  letterTypeText: string
  createTime: string
  /** One of `LetterAccess`. */
  isOpen: number
  replyContent?: string
  replyCreateTime?: string | null
  /** Why it was refused. */
  reason?: string
}
export type EditedLetter = Letter & Pick<LetterRecord, 'id' | 'isOpen'>

export interface LetterFilter {
  status?: number
  /** The member's own letters. */
  isMy?: 'ofCourse'
  isZgfww?: 'kek'
  isOpen?: typeof LetterAccess.published
}

export const addLetter = (letter: Letter) => postDirectly('/tbCloudLetterBox/addLetter', letter)
/** Sends a refused letter to review again. */
export const updateLetterBox = (letter: EditedLetter) => postDirectly('/tbCloudLetterBox/updateLetterBox', letter)
export const queryLetterBox = (page: number, size: number, filter: LetterFilter) =>
  postDirectly<{ content: LetterRecord[]; total: number }>('/tbCloudLetterBox/queryLetterBox', {
    page,
    size,
    ...filter,
  })
export const queryLetter = (id: string) => postDirectly<LetterRecord>('/tbCloudLetterBox/queryById', { id })
