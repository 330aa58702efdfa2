import { drawArea, type CropOptions } from './drawArea'
import { openLayer } from './layer'
import { askedHere } from './page'

/** Lets the user cut a picture to shape; nothing when they think better of it. */
export async function cropPicture(file: Blob, options: CropOptions = {}): Promise<Blob | undefined> {
  const src = URL.createObjectURL(file)
  const picture = await openLayer<Blob>(() => import('./PictureCropper.vue'), { src, ...options })
  URL.revokeObjectURL(src)
  return picture
}

/** A picked photo as text that a service can read: a phone's photo is many times larger than it needs to be. */
export async function pictureText(file: Blob, longest = 1600): Promise<string> {
  const src = URL.createObjectURL(file)
  const picture = Object.assign(new Image(), { src })
  try {
    await askedHere(picture.decode())
    const { naturalWidth: width, naturalHeight: height } = picture
    return drawArea(picture, [0, 0, width, height], width * Math.min(1, longest / Math.max(width, height))).toDataURL(
      'image/jpeg',
      0.9,
    )
  } finally {
    URL.revokeObjectURL(src)
  }
}
