/*
 * Lays labelled screenshots out as a grid and saves them as one image. Each is first scaled to the
 * common width, then the tallest sets the row height, and from both follow all positions and the
 * size of the sheet.
 */
import sharp, { type OverlayOptions } from 'sharp'

export interface Shot {
  label: string
  picture: Buffer
}

const gap = 12
const labelHeight = 48

/** The folders on one line, the page's own name below. */
function labelPicture(label: string, width: number) {
  // These characters would break the SVG, into which the label goes as it is.
  const plain = label.replace(/[<>&]/g, '')
  // Without a slash this is 0, so the whole label becomes the lower line.
  const cut = plain.lastIndexOf('/') + 1
  return Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${labelHeight}" font-family="sans-serif" fill="#fff">
<text y="16" font-size="17">${plain.slice(0, cut)}</text><text y="40" font-size="21" font-weight="bold">${plain.slice(cut)}</text></svg>`)
}

/** Lays pictures of one width side by side, five to a row, each under its label. */
export async function writeSheet(file: string, shots: Shot[], width: number) {
  const pictures = await Promise.all(
    shots.map(({ picture }) => sharp(picture).resize(width).toBuffer({ resolveWithObject: true })),
  )
  const columns = Math.min(shots.length, 5)
  // Needs at least one shot: the maximum of an empty list is -Infinity.
  const rowHeight = Math.max(...pictures.map(({ info }) => info.height)) + labelHeight + gap
  const layers = shots.flatMap(({ label }, index): OverlayOptions[] => {
    // At width 390 the columns start at 12, 414, 816 and so on.
    const left = gap + (index % columns) * (width + gap)
    const top = gap + Math.floor(index / columns) * rowHeight
    return [
      { input: labelPicture(label, width), left, top },
      { input: pictures[index].data, left, top: top + labelHeight },
    ]
  })
  const size = { width: gap + columns * (width + gap), height: gap + Math.ceil(shots.length / columns) * rowHeight }
  await sharp({ create: { ...size, channels: 3, background: '#30343b' } })
    .composite(layers)
    .toFile(file)
}
