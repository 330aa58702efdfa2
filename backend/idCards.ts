import jsQR from 'jsqr'
import qrcode from 'qrcode-generator'
import { inventedArea, sexOf } from './idNumbers'
import type { Member } from './members'

export type IdCardSide = 'front' | 'back'
const sides: IdCardSide[] = ['front', 'back']

export function qrCode(text: string) {
  const code = qrcode(0, 'M')
  code.addData(text)
  code.make()
  return code
}

/** A picture to try the recognition with. Only invented people have one. */
export function drawIdCard({ idCard, memName }: Member, side: IdCardSide) {
  if (!idCard.startsWith(inventedArea)) return undefined
  // The name may be anything that somebody typed.
  const lines =
    side === 'front'
      ? [`姓名　${memName.replace(/[^\p{L}·]/gu, '')}`, `性别　${sexOf(idCard)}`, idCard]
      : ['样本证件', '仅供本机试用']
  const code = qrCode([side, idCard, encodeURIComponent(memName)].join(' ')).createSvgTag({ cellSize: 8, margin: 32 })
  return `<svg xmlns="http://www.w3.org/2000/svg" width="1000" height="630" font-family="sans-serif" font-size="44" fill="#1f2329">
<rect width="1000" height="630" rx="36" fill="${side === 'front' ? '#eaf1fb' : '#fdeeee'}"/>
${lines.map((line, index) => `<text x="60" y="${160 + index * 170}">${line}</text>`).join('\n')}
<g transform="translate(610 60)">${code}</g></svg>`
}

/** There is no reader of printed text here: the sample cards say in a QR code what stands on them. */
export async function readIdCard(imageData: string) {
  const { default: sharp } = await import('sharp')
  try {
    const picture = sharp(Buffer.from(imageData.replace(/^data:[^,]*,/, ''), 'base64')).resize(1000, 1000, {
      fit: 'inside',
    })
    const { data, info } = await picture
      .flatten({ background: '#fff' })
      .ensureAlpha()
      .raw()
      .toBuffer({ resolveWithObject: true })
    const [side, cardNo, name] = jsQR(new Uint8ClampedArray(data), info.width, info.height)?.data.split(' ') ?? []
    const known = sides.find(one => one === side)
    return known && cardNo && name ? { side: known, cardNo, memName: decodeURIComponent(name) } : undefined
  } catch {
    // Not a picture at all.
    return undefined
  }
}
