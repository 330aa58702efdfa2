import { defineEvent } from '@/kit'

/** An evaluation was saved: whoever shows one asks again. */
export const appraiseShow = defineEvent<false>()
/** A consultation's status may have changed. */
export const searchRecordReload = defineEvent<true>()
/** An application for aid may stand in another list now. */
export const aidPecordReload = defineEvent<true>()
/** Names the tab to load again. */
export const questionReload = defineEvent<number>()
