/*
 * Keeps chat partners in storage, one entry for each `fid`.
 */
import { isSame } from '@/common/texts'
import { storage } from '@/kit'

/** The other person of an older one-to-one chat. */
interface Peer {
  fid: string
  name: string
  headImg: string
}

declare module '@/kit/storage' {
  interface Stored {
    userInfo: Peer[]
  }
}

export const peerOf = (fid: string) => storage.get('userInfo')?.find(peer => isSame(peer.fid, fid))

export function keepPeer(peer: Peer) {
  // The first entry stays: a later name or picture for a known `fid` is dropped.
  if (!peerOf(peer.fid)) storage.set('userInfo', [...(storage.get('userInfo') ?? []), peer])
}
