import { askedHere } from './page'

/** The file behind the address of something that was picked in this run of the app. Any other address is refused. */
export async function pickedFileAt(address: string) {
  if (!address.startsWith('blob:')) throw new Error('Not a picked file')
  const blob = await askedHere(fetch(address).then(answer => answer.blob()))
  return new File([blob], 'picked', { type: blob.type })
}
