import { askedHere } from './page'

/** The live picture of a camera, or nothing where there is none or the user refuses it. */
export async function openCamera(facingMode: 'environment' | 'user' = 'environment'): Promise<MediaStream | undefined> {
  // Browsers offer the camera to this machine's own pages and to secure addresses only.
  return navigator.mediaDevices
    ?.getUserMedia({ video: { facingMode, width: { ideal: 1920 }, height: { ideal: 1080 } } })
    .catch(() => undefined)
}

export const closeCamera = (stream?: MediaStream) => stream?.getTracks().forEach(track => track.stop())

/** Lets the user choose pictures of the album, or take one; nothing when they think better of it. */
export function pickPictures({
  multiple = false,
  capture,
}: { multiple?: boolean; capture?: 'environment' | 'user' } = {}): Promise<File[]> {
  const choice = new Promise<File[]>(resolve => {
    const input = Object.assign(document.createElement('input'), {
      type: 'file',
      accept: 'image/*',
      multiple,
      hidden: true,
    })
    if (capture) input.setAttribute('capture', capture)
    const end = () => {
      input.remove()
      resolve([...(input.files ?? [])])
    }
    input.onchange = input.oncancel = end
    // Outside the document it may be gone before the user has chosen.
    document.body.append(input)
    input.click()
  })
  return askedHere(choice)
}

const codeReader = 'BarcodeDetector' as const
interface CodeReader {
  detect: (picture: ImageBitmapSource) => Promise<{ rawValue: string }[]>
}

/** Reads a QR code from a picture, with the phone's own reader where it has one. */
export async function readCode(picture: HTMLVideoElement | ImageBitmap): Promise<string | undefined> {
  const Reader = (
    globalThis as unknown as Record<typeof codeReader, (new (options: object) => CodeReader) | undefined>
  )[codeReader]
  if (Reader) return (await new Reader({ formats: ['qr_code'] }).detect(picture))[0]?.rawValue
  const [width, height] =
    picture instanceof HTMLVideoElement ? [picture.videoWidth, picture.videoHeight] : [picture.width, picture.height]
  if (!width || !height) return undefined
  const scale = Math.min(1, 800 / Math.max(width, height))
  const canvas = Object.assign(document.createElement('canvas'), { width: width * scale, height: height * scale })
  const context = canvas.getContext('2d', { willReadFrequently: true })!
  context.drawImage(picture, 0, 0, canvas.width, canvas.height)
  const { default: jsQR } = await import('jsqr')
  return jsQR(context.getImageData(0, 0, canvas.width, canvas.height).data, canvas.width, canvas.height)?.data
}
