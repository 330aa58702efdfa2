import { defineEvent } from '@/kit'

/** An evaluation was saved: whoever shows one asks again. */
export const appraiseShow = defineEvent<false>()
/** A consultation's status may have changed. */
export const searchRecordReload = defineEvent<true>()
/** For the record of a consultation that may have ended. The lists hear of more. */
export const caseReload = defineEvent()
export function reloadCases() {
  caseReload.emit()
  searchRecordReload.emit(true)
}
/** An application for aid may stand in another list now. */
export const aidPecordReload = defineEvent<true>()
/** Names the tab to load again. */
export const questionReload = defineEvent<number>()
