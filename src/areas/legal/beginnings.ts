import { ownId } from '@/services/whoIsHere'

/** The latest case that was begun on this phone. */
export interface Beginning {
  /** Empty until the service has named the case: its answer may be lost, or come after the member has left. */
  caseId: string
  tids: string | string[]
  /** How far its group has come: `asked` has been refused, or the answer was lost. */
  group?: 'asked' | 'made' | 'greeted'
}

declare module '@/kit/storage' {
  interface Stored {
    /** It lies under its owner's id, and waits for that person's next login. */
    [beginning: `${string}lawBeginning`]: Beginning
  }
}

export const beginningKey = () => `${ownId()}lawBeginning` as const
