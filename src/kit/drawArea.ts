/** Left, top, width and height, in the picture's own pixels. */
type Area = [left: number, top: number, width: number, height: number]

/** Draws part of a picture at another size. Photos stand upright, whichever way the phone was held. */
export function drawArea(source: CanvasImageSource, area: Area, width: number): HTMLCanvasElement {
  const canvas = Object.assign(document.createElement('canvas'), {
    width: Math.round(width),
    height: Math.round((width * area[3]) / area[2]),
  })
  const context = canvas.getContext('2d')!
  // What is transparent would come out black in a photo.
  context.fillStyle = '#fff'
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.imageSmoothingQuality = 'high'
  context.drawImage(source, ...area, 0, 0, canvas.width, canvas.height)
  return canvas
}

export interface CropOptions {
  /** Width to height of the frame; a square unless told. */
  ratio?: number
  /** The frame never gets narrower on the screen. */
  minSide?: number
  /** Width of the result in pixels; as wide as the frame on the screen unless told. */
  output?: number
  quality?: number
}
