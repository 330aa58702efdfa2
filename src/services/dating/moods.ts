/*
 * Lists, reads, publishes and answers members' posts through the first-generation service. The
 * lists share one helper, and a listed post carries the `id` and `create_user` that commenting and
 * liking need. Both of these go through `respond` and differ in `msg_type`, but a like is judged
 * by its code instead of by `flag`.
 */
import { callLegacy, numbered, unlessRefused, uploadLegacy } from './calls'
import { MoodAnswer } from './codes'
import type { Someone } from './records'

declare module '@/kit/storage' {
  interface Stored {
    /** The notice before the first post has been read. */
    isone: boolean
  }
}

export interface MoodComment extends Someone {
  id: string
  create_time: string
  comment: string
}

/** An empty text stands for a missing text, picture or video. */
export interface Mood extends Omit<Someone, 'userId'> {
  id: string
  create_user: string
  create_time: string
  diary_text: string
  bigimg: string
  video: string
  smimg: string[]
  mark_like_num: number
  comment_num: number
}

export type MoodDetail = Mood & { msg: MoodComment[] }
type MoodKey = Pick<Mood, 'id' | 'create_user'>

/**
 * A page without posts succeeds as long as `list` is an array; the reply fails when it is null or
 * absent.
 */
const listMoods = (path: string, body: object) =>
  callLegacy<{ list: Mood[] }>(`/dairy/${path}`, body, { needs: 'list' })

/** The user's own posts and those of the members they follow. */
export const queryMoodFeed = (current: number) => listMoods('dairyUserList', { current, size: 8 })
export const queryOwnMoods = (current: number) => listMoods('dairyCenterList', { current, size: 5 })
export const queryMemberMoods = (userId: string, current: number) =>
  listMoods('getUserDairyList', { current, size: 5, userId })

export const queryMood = (diary_id: string) =>
  callLegacy<{ map: MoodDetail }>('/dairy/dairyUserDetail', { diary_id }, { needs: 'map' })

/**
 * Two pictures travel as "file0" and "file1", in the order given, with the text beside them as
 * form data.
 */
export const publishMood = (diary_text: string, pictures: Blob[]) =>
  uploadLegacy('/dairy/addDairy', {
    files: numbered(pictures),
    formData: { diary_text },
    custom: { loading: '发布中......' },
  })

export const removeMood = (diary_id: string) => callLegacy('/dairy/deldairy', { diary_id })

/**
 * Here `userId` is the author of the post, not the one who responds; the request identifies the
 * latter only by the token in its header.
 */
const respond = ({ id, create_user }: MoodKey, msg_type: MoodAnswer, comment: string) =>
  callLegacy('/dairy/adddairyMsg', { diary_id: id, userId: create_user, msg_type, comment })

export const commentMood = (mood: MoodKey, comment: string) => respond(mood, MoodAnswer.comment, comment)

/** Refused with code 2 when the user has liked it before. */
export async function likeMood(mood: MoodKey) {
  // `code` has already been made a string, so a numeric 1 matches too. Replacing `isOk` lets a
  // like succeed without a `flag`.
  const reply = await respond(mood, MoodAnswer.like, '')
  return { ...reply, isOk: reply.code === '1' }
}

/**
 * Needs the ids of both the comment and its post, and passes without a `flag` unless the answer
 * reports a failure.
 */
export const removeComment = (diary_id: string, diarymsg_id: string) =>
  unlessRefused(callLegacy('/dairy/deldairyMsg', { diarymsg_id, diary_id, msg_type: MoodAnswer.comment }))
