/*
 * Writes and reads letters to the chairman through `postDirectly`, so the calling page has to tell
 * of progress and failure itself. The two calls that write pass `true` for `isDeed`, and the two
 * that read leave it `false`. What is typed goes out as a `Letter` and comes back as a
 * `LetterRecord`, with its status and perhaps a reply.
 */
import type { Paged, Sent } from '@/common/records'
import { postDirectly } from './client'
import type { LetterAccess, LetterStatus } from './codes'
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
  status: Sent<LetterStatus>
  letterTypeText: string
  createTime: string
  isOpen: LetterAccess
  replyContent?: string
  replyCreateTime?: string | null
  /** Why it was refused. */
  reason?: string
}
export type EditedLetter = Letter & Pick<LetterRecord, 'id' | 'isOpen'>

export interface LetterFilter {
  status?: LetterStatus
  /** The member's own letters. */
  isMy?: 'ofCourse'
  isZgfww?: 'kek'
  /**
   * The type admits only 0: a list can be narrowed to published letters, not to unpublished ones.
   */
  isOpen?: typeof LetterAccess.published
}

export const addLetter = (letter: Letter) => postDirectly('/tbCloudLetterBox/addLetter', letter, true)
/** Sends a refused letter to review again. */
export const updateLetterBox = (letter: EditedLetter) => postDirectly('/tbCloudLetterBox/updateLetterBox', letter, true)
export const queryLetterBox = (page: number, size: number, filter: LetterFilter) =>
  postDirectly<Paged<LetterRecord>>('/tbCloudLetterBox/queryLetterBox', {
    page,
    size,
    ...filter,
  })
export const queryLetter = (id: string) => postDirectly<LetterRecord>('/tbCloudLetterBox/queryById', { id })
