import type { Paged } from '@/common/records'
import { ownId } from '../whoIsHere'
import { read } from './consultations'

export interface Game {
  id: string
  name: string
  cover: string
  /** Megabytes. */
  memory: number
  intro: string | null
  /** A link for the phone's browser. */
  route: string
}

/** `type` 0 asks for all categories. */
export const queryGames = (type: number, current: number) =>
  read<Paged<Game>>('/game/queryByPage', { operator: ownId(''), type, current, size: 10 })
