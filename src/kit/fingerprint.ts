import { askedHere } from './page'
import { storage } from './storage'

/** The browser checks the finger by a key that it keeps for this app; its name is all that the app knows. */
const keyName = 'fingerprintKey'
const challenge = () => crypto.getRandomValues(new Uint8Array(32))
const toText = (bytes: ArrayBuffer) => btoa(String.fromCharCode(...new Uint8Array(bytes)))
const toBytes = (text: string) => Uint8Array.from(atob(text), letter => letter.charCodeAt(0))

type FingerprintLack = 'facility' | 'device'

/** What keeps this phone from checking fingerprints, if anything. */
export async function missesFingerprint(): Promise<FingerprintLack | undefined> {
  if (!globalThis.PublicKeyCredential || !navigator.credentials) return 'facility'
  const asked = PublicKeyCredential.isUserVerifyingPlatformAuthenticatorAvailable()
  const isThere = await askedHere(asked).catch(() => false)
  return isThere ? undefined : 'device'
}

/** Makes the key that later checks ask for; false when the user refuses. */
export async function enrolFingerprint(userName: string): Promise<boolean> {
  const made = navigator.credentials.create({
    publicKey: {
      challenge: challenge(),
      rp: { name: 'Velmora' },
      user: { id: challenge(), name: userName, displayName: userName },
      pubKeyCredParams: [-7, -257].map(alg => ({ type: 'public-key', alg })),
      authenticatorSelection: { authenticatorAttachment: 'platform', userVerification: 'required' },
    },
  })
  const key = await askedHere(made).catch(() => null)
  if (key) storage.set(keyName, toText((key as PublicKeyCredential).rawId))
  return !!key
}

/** `code` is the browser's name for a failure. It has one and the same for a wrong finger, too many tries and a cancel. */
export async function checkFingerprint(): Promise<{ matches: boolean; code?: string }> {
  const id = storage.get(keyName)
  try {
    const asked = navigator.credentials.get({
      publicKey: {
        challenge: challenge(),
        userVerification: 'required',
        allowCredentials: id ? [{ type: 'public-key', id: toBytes(id) }] : [],
      },
    })
    const answer = await askedHere(asked)
    return answer ? { matches: true } : { matches: false, code: 'NotAllowedError' }
  } catch (reason) {
    return { matches: false, code: (reason as Error).name }
  }
}
