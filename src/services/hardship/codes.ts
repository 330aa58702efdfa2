import type { CodeOf } from '@/common/records'

/** `actType`. */
export const AidKind = { hardship: 1, study: 2 } as const
export type AidKind = CodeOf<typeof AidKind>

/** `stateBase`, `stateCounty` and `stateCity`: how far a level is with a file. */
export const LevelState = {
  none: 0,
  passed: 10,
  waiting: 15,
  underWay: 20,
  refused: 30,
  filed: 40,
  returned: 50,
} as const
export type LevelState = CodeOf<typeof LevelState>

/** `archivesLevel`: the level that holds the file. */
export const Level = { none: 0, base: 10, county: 20, city: 30 } as const
export type Level = CodeOf<typeof Level>

/** `registerStep`: the signatures are due, or the file has failed from this number on. */
export const RegisterStep = { hardshipSigning: 69, studySigning: 79, failed: 200 } as const
