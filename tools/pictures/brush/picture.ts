/** One row of a table. Lengths are pixels of the file, which is drawn twice as large as it shows on the screen. */
export interface Picture {
  width: number
  height: number
  /** One colour, several that blend from the top left to the bottom right, or none: the picture is see-through. */
  ground?: string | string[]
  /** The colours of the ground blend straight down instead. */
  down?: boolean
  radius?: number
  marks?: Mark[]
  texts?: Text[]
}

export interface Mark {
  /** A colour icon of Fluent Emoji Flat ('wrapped-gift') or an outline of Phosphor ('ph:wallet-duotone'). */
  icon: string
  size: number
  /** The mark's centre; without it the middle of the picture. */
  at?: [x: number, y: number]
  /** For outlines only. */
  colour?: string
  opacity?: number
  /** Degrees, clockwise. */
  turn?: number
}

export interface Text {
  text: string
  size: number
  /** Where the line begins on its base line, or its middle when it is centred. */
  at: [x: number, y: number]
  colour?: string
  bold?: boolean
  centred?: boolean
}

/** File → picture, or the frames of a moving one. '/static/…' is an address of the app; other files are named from the root of the project. */
export type Pictures = Record<string, Picture | Picture[]>

export const red = '#f03a36'
export const ink = '#1f2329'
export const grey = '#5f646e'
export const pale = '#9aa0aa'

export const rose = '#fff0f0'
export const sand = '#fff6e5'
export const mint = '#eaf8f1'
export const sky = '#eef4ff'
export const lilac = '#f4efff'
export const lemon = '#fffbe0'
