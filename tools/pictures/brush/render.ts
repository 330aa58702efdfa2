/*
 * Turns a picture description into SVG text and has sharp store it in the format the file name
 * asks for. The ground is painted first, then the marks, then the texts, so later entries cover
 * earlier ones. Icons come from two installed sets, told apart by the `ph:` prefix, and their
 * markup is pasted into the SVG.
 */
import { mkdir, writeFile } from 'node:fs/promises'
import { dirname, extname } from 'node:path'
import { icons as emoji } from '@iconify-json/fluent-emoji-flat'
import { icons as outlines } from '@iconify-json/ph'
import sharp from 'sharp'
import type { Mark, Picture, Text } from './picture'

const chinese = 'Noto Sans CJK SC, Source Han Sans SC, PingFang SC, Microsoft YaHei, sans-serif'

function drawMark({ icon, size, at, colour = '#000000', opacity = 1, turn = 0 }: Mark, { width, height }: Picture) {
  const isOutline = icon.startsWith('ph:')
  const body = (isOutline ? outlines : emoji).icons[icon.replace('ph:', '')]?.body
  if (!body) throw new Error(`No icon is named ${icon}`)
  const [x, y] = at ?? [width / 2, height / 2]
  // Outlines are drawn on a grid of 256 units, emoji on one of 32: an emoji of size 64 is scaled
  // by 2.
  const scale = size / (isOutline ? 256 : 32)
  // The transforms work from right to left: scale the icon, bring its middle to the origin, turn
  // it there, then carry it to x, y. Turned at any other point, it would swing away from its
  // place.
  return `<g transform="translate(${x} ${y}) rotate(${turn}) translate(${-size / 2} ${-size / 2}) scale(${scale})" opacity="${opacity}">${body.replaceAll('currentColor', colour)}</g>`
}

const drawText = ({ text, size, at: [x, y], colour = '#000000', bold, centred }: Text) =>
  `<text xml:lang="zh-CN" x="${x}" y="${y}" font-family="${chinese}" font-size="${size}" fill="${colour}" font-weight="${bold ? 700 : 400}" text-anchor="${centred ? 'middle' : 'start'}">${text}</text>`

function drawGround({ width, height, ground, down, radius = 0 }: Picture) {
  // Stops are spread evenly: two colours give 0 and 1, three give 0, 0.5 and 1. A list needs at
  // least two, as one would divide zero by zero.
  const blend =
    Array.isArray(ground) &&
    ground.map((colour, i) => `<stop offset="${i / (ground.length - 1)}" stop-color="${colour}"/>`).join('')
  return (
    (blend ? `<linearGradient id="ground" x2="${down ? 0 : 1}" y2="${down ? 1 : 0.4}">${blend}</linearGradient>` : '') +
    `<rect width="${width}" height="${height}" rx="${radius}" fill="${blend ? 'url(#ground)' : (ground ?? 'none')}"/>`
  )
}

const toSvg = (picture: Picture) =>
  [
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${picture.width} ${picture.height}" width="${picture.width}" height="${picture.height}">`,
    drawGround(picture),
    ...(picture.marks?.map(mark => drawMark(mark, picture)) ?? []),
    ...(picture.texts?.map(drawText) ?? []),
    '</svg>\n',
  ].join('')

/** Phones load these over slow networks: each kind of file is made as small as it gets without showing it. */
export async function render(file: string, picture: Picture | Picture[]) {
  const frames = [picture].flat().map(frame => Buffer.from(toSvg(frame)))
  await mkdir(dirname(file), { recursive: true })
  const kind = extname(file)
  // A soft blend shows bands as soon as one of its shades is left out.
  const blends = [picture].flat().some(({ ground }) => Array.isArray(ground))
  if (kind === '.svg') return writeFile(file, frames[0])
  // A list with one frame is treated like a single picture; joining starts at two.
  const image = frames.length > 1 ? sharp(frames, { join: { animated: true } }) : sharp(frames[0])
  if (kind === '.png') image.png({ palette: true, quality: blends ? 100 : 90, effort: 10, dither: 0 })
  if (kind === '.webp') image.webp({ quality: 78, effort: 6, smartSubsample: true })
  if (kind === '.jpg') image.jpeg({ quality: 80, mozjpeg: true })
  if (kind === '.gif') image.gif({ delay: frames.map(() => 120), effort: 10, dither: 0 })
  await image.toFile(file)
}
