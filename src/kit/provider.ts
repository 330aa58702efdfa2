import { askedHere } from './page'
import { storage } from './storage'

declare module './storage' {
  interface Stored {
    providerSecret: string
  }
}

/** What an outside account provider tells of its user. */
export interface ProviderUser {
  unionId?: string
  nickName?: string
}

interface ProviderLogin {
  userInfo: ProviderUser
  /** Shows that the id is this user's own: an id is no secret. */
  proof: string
}

/**
 * Stands in for the login of an outside provider, which only an installed app can reach.
 * Each phone has one account there, whose id is the digest of a secret that the phone keeps.
 */
export async function loginWithProvider(provider: string | undefined): Promise<ProviderLogin | undefined> {
  if (provider !== 'weixin') return undefined
  const proof = storage.get('providerSecret') ?? crypto.getRandomValues(new Uint32Array(8)).join('-')
  storage.set('providerSecret', proof)
  const { md5 } = await askedHere(import('js-md5'))
  return { userInfo: { unionId: md5(proof), nickName: '微信用户' }, proof }
}
