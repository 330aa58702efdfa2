import { answered, orNothing, recordOf } from '@/common/http'
import { storage } from '@/kit'
import { Asker } from '@/services/consulting'
import { createGroup, FrameKind } from '@/services/messages'
import { ownId } from '@/services/whoIsHere'
import { useIm } from '@/store/im'

/** The latest case that was begun on this phone. */
export interface Beginning {
  /** Empty until the service has named the case: its answer may be lost, or come after the member has left. */
  caseId: string
  /** The user ids of its lawyers. */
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

export interface NewCase extends Pick<Beginning, 'caseId' | 'tids'> {
  caseName: string
  anonymous: Asker
}

/** Asks the centre for a new case's group. */
export async function makeGroup({ caseId, caseName, anonymous, tids }: NewCase) {
  const key = beginningKey()
  const mtype = anonymous === Asker.anonymous ? FrameKind.anonymousLaw : FrameKind.law
  storage.set(key, { caseId, tids, group: 'asked' })
  const members = [tids, ownId()].flat().join(',')
  const reply = await answered(createGroup({ name: caseName, sid: caseId, tids: members, mtype }))
  if (reply.isOk) storage.set(key, { caseId, tids, group: 'made' })
  return reply
}

/** Does what the chat's page would do, for a member who has left: without a group and its first line no lawyer can write. */
export async function beginUnseen(begun: NewCase, description: string) {
  const reply = await makeGroup(begun)
  if (!reply.isOk) return
  const { caseId, tids } = begun
  const { id: gid, mtype } = await recordOf(Promise.resolve(reply))
  void useIm().groupChatSend({ fid: ownId(''), gid, sid: caseId, mtype, msg: description, waits: true })
  storage.set(beginningKey(), { caseId, tids, group: 'greeted' })
}

/** The groups that are being made, some for pages that were left meanwhile. */
const creations = new Map<string, Promise<unknown>>()
export const creationOf = (caseId: string) => creations.get(String(caseId))

export async function createOnce(caseId: string, create: () => Promise<unknown>) {
  const creation = create()
  creations.set(String(caseId), orNothing(creation))
  await creation.finally(() => creations.delete(String(caseId)))
}
