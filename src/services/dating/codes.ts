import type { CodeOf } from '@/common/records'

/** `authenticationStatus`: how far a member is with certifying as single. */
export const Certification = { certified: 1, none: 2, rejected: 3, inReview: 4, withdrawn: 5 } as const
export type Certification = CodeOf<typeof Certification>

/** `myStatus`: the latest request to change the profile. Any other value means that none is pending. */
export const Change = { inReview: 1, refused: 2 } as const
export type Change = CodeOf<typeof Change>

/** `makingFriendsStatus`. */
export const Friendship = { single: 1, matched: 2, married: 3 } as const
export type Friendship = CodeOf<typeof Friendship>

/** `state` of an activity. */
export const ActivityState = { published: 4, signUpOpen: 5, signUpClosed: 6, running: 7, ended: 8 } as const
export type ActivityState = CodeOf<typeof ActivityState>

/** `sex`. */
export const Sex = { male: 1, female: 2 } as const
export type Sex = CodeOf<typeof Sex>

/**
 * The kinds of chat line by which two members swap a phone number or a WeChat id: `consent` brings the detail of the one who
 * agrees, `reply` then that of the one who asked.
 */
export const PhoneLine = { request: 5, refusal: 7, consent: 15, reply: 16 } as const
export type PhoneLine = CodeOf<typeof PhoneLine>

export const WxLine = { request: 8, refusal: 10, consent: 17, reply: 18 } as const
export type WxLine = CodeOf<typeof WxLine>

/** `showNameFlag`: what others see of a member. */
export const ShownName = { nickname: 1, name: 2 } as const
export type ShownName = CodeOf<typeof ShownName>

/** `searchType`: by what members are looked for. */
export const SearchBy = { nothing: 1, age: 2, interests: 3, starSign: 4, wishes: 5, follows: 6, fans: 7 } as const
export type SearchBy = CodeOf<typeof SearchBy>

/** `contactType`. */
export const ContactList = { contacts: 0, blocked: 3 } as const
export type ContactList = CodeOf<typeof ContactList>

/** `msg_type` of what is said to a mood. */
export const MoodAnswer = { comment: 1, like: 2 } as const
export type MoodAnswer = CodeOf<typeof MoodAnswer>

/** `joinhand_status`: the answer to a request to hold hands. */
export const HandAnswer = { agreed: 2, refused: 3 } as const
export type HandAnswer = CodeOf<typeof HandAnswer>
