import { isSame } from '@/common/texts'
import { storage } from '@/kit'

// Apart from the calls of the single sign-on, since the start of the app needs these and no client.

/** The record that the last login left on the phone. */
export const storedUser = () => storage.get('user')
/** Who is here, as all services know them. `guest` is what a service wants to be told where nobody is logged in. */
export function ownId(): string | undefined
export function ownId(guest: string): string
export function ownId(guest?: string) {
  return storage.get('userId') ?? guest
}
export const isMe = (id: unknown) => isSame(id, ownId())
/** Whose login it is. Who keeps the answer can tell later whether somebody else has come. */
export const loginOwner = () => {
  const id = ownId()
  return id === undefined ? undefined : String(id)
}
