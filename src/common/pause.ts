/*
 * Gives a promise that resolves after `ms` milliseconds, wrapped by `askedHere`.
 */
import { askedHere } from '@/kit'

export const pause = (ms: number) => askedHere(new Promise<void>(resolve => setTimeout(resolve, ms)))
