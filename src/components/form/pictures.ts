import { askedHere } from '@/kit'
import { drawArea } from '@/kit/drawArea'

/** One picture of a grid. A stored one needs nothing but its address. */
export interface Picture {
  url: string
  /** What the service knows it by. */
  id?: string
  /** What the service wants back of it when the form is sent, if it wants more than its id. */
  record?: object
  /** Of a picture that was picked here: what a form sends along, unless it was uploaded at once. */
  file?: File
  /** While it is drawn and uploaded: how far it is, from 0 to 1, and whether it will have arrived. */
  upload?: { progress: number; arrival: Promise<boolean> }
}

export type Uploaded = Partial<Pick<Picture, 'url' | 'id' | 'record'>>

export interface PictureRules {
  /** Sends each picture as soon as it is picked. Without it, the files wait for the form. */
  upload?: (file: File, onProgress: (share: number) => void) => Promise<Uploaded>
  /** In place of `upload`, for a service that takes all that was picked at once in one request. It answers in their order. */
  uploadAll?: (files: File[]) => Promise<Uploaded[]>
  /** Asked at a tap on the add tile; it says by itself why not. */
  mayAdd?: () => boolean
  /** May ask first, or delete it at the service. The picture stays if this gives `false` or fails. */
  remove?: (picture: Picture) => unknown
  newFirst?: boolean
  /** A picture for the add tile, in place of the camera and its words. */
  addTile?: string
  /** The page counts them by itself. */
  uncounted?: boolean
}

export const filesOf = (pictures: Picture[]) => pictures.flatMap(({ file }) => file ?? [])

/** The uploads that still run in any of a form's values. */
export const uploadsIn = (values: object) =>
  Object.values(values)
    .flat()
    .flatMap((item?: Partial<Picture>) => item?.upload?.arrival ?? [])

/** Its address ends with this run of the app. */
export const isLocalPicture = (item?: Partial<Picture>) => !!item?.url?.startsWith?.('blob:')

const longestSide = 2000
/** A long screenshot keeps as much of its width: it is there to be read. */
const readableSide = 1080
/** An iPhone draws nothing at all beyond 16 million pixels. */
const mostPixels = 16_000_000

/** A GIF may move, which a drawing doesn't. No camera makes one, so it has no place to tell. */
const isGif = async (file: File) => (await askedHere(file.slice(0, 4).text())) === 'GIF8'

/**
 * Draws a photo anew: the phone's own file is many times larger than it needs to be, and tells where it was taken. Nothing
 * comes back for a file that is no picture.
 */
export async function shrink(file: File) {
  const picture = await askedHere(createImageBitmap(file)).catch(() => undefined)
  if (!picture) return undefined
  const { width, height } = picture
  const wanted = Math.max(longestSide / Math.max(width, height), readableSide / Math.min(width, height))
  const scale = Math.min(1, wanted, Math.sqrt(mostPixels / (width * height)))
  if (scale === 1 && (await isGif(file))) return file
  const canvas = drawArea(picture, [0, 0, width, height], width * scale)
  picture.close()
  const drawn = await askedHere(new Promise<Blob | null>(resolve => canvas.toBlob(resolve, 'image/jpeg', 0.85)))
  // It holds up to 61 MB, which a phone frees late by itself.
  canvas.width = 0
  return drawn ? new File([drawn], 'photo.jpg', { type: drawn.type }) : undefined
}
