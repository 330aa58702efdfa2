import { askedHere } from '@/kit'

/** The MD5 digest by which most calls carry a password. Its code comes only with the first one. */
export const digest = async (text: string) => (await askedHere(import('js-md5'))).md5(text)
