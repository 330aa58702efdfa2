import { defineEvent } from '@/kit'

/** An evaluation was saved: whoever shows one asks again. */
export const appraiseShow = defineEvent<false>()
/** A consultation's status may have changed. */
export const searchRecordReload = defineEvent<true>()
/** These two name the tab to load again. */
export const aidPecordReload = defineEvent<number>()
export const questionReload = defineEvent<number>()
