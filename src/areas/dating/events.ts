import { defineEvent } from '@/kit'

/** A certification was sent. */
export const ds_status = defineEvent<{ msg: 1 }>()
/** The member with that id was followed (1) or unfollowed (2). */
export const isact = defineEvent<{ data: 1 | 2; id: string }>()
/** The member with that id was blocked. */
export const blocked = defineEvent<string>()
/** The chat has read or received something. */
export const wdxx = defineEvent<{ data: 2 }>()
/** The user has signed up for an activity. */
export const bmcg = defineEvent<boolean>()
