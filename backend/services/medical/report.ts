/*
 * Writes a claim as a complete PDF in a single string, without a PDF library. All text goes in as
 * hex, so the string is pure ASCII and its length equals the byte count that the stream length and
 * the offsets need.
 */
import type { Put } from './ledger'

/**
 * The font's encoding reads two bytes per character, high byte first, while Buffer writes the low
 * one first; hence the swap. 中 (U+4E2D) becomes 4e2d.
 */
const asHex = (text: string) => Buffer.from(text, 'utf16le').swap16().toString('hex')

/** The report of a compensation as a PDF of one page, in the Chinese font that every viewer supplies. */
export function reportOf(put: Put) {
  const lines = [
    `档案号：${put.fileNo ?? '未生成'}`,
    `申请人：${put.person.realName}`,
    `申请时间：${put.addUserTime}`,
    `病种：${put.diseaseSelection}`,
    `医疗机构：${put.institution}`,
    `医疗费用总额：${put.therapyMoney} 元`,
    `自付金额：${put.realTherapy} 元`,
    `实补金额：${put.compensateMoney === null ? '待核定' : `${put.compensateMoney} 元`}`,
  ]
  const body = lines.map(line => `T* <${asHex(line)}> Tj`).join(' ')
  const text = `BT /F 20 Tf 72 760 Td 30 TL <${asHex('职工医疗互助补偿报告')}> Tj /F 13 Tf T* ${body} ET`
  // Position decides the object number: the first entry is object 1. References such as "5 0 R"
  // rely on this order, so an insertion means renumbering them.
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F 5 0 R >> >> >>',
    `<< /Length ${text.length} >>\nstream\n${text}\nendstream`,
    '<< /Type /Font /Subtype /Type0 /BaseFont /STSong-Light /Encoding /UniGB-UCS2-H /DescendantFonts [6 0 R] >>',
    '<< /Type /Font /Subtype /CIDFontType0 /BaseFont /STSong-Light /FontDescriptor 7 0 R /W [1 95 500] ' +
      '/CIDSystemInfo << /Registry (Adobe) /Ordering (GB1) /Supplement 2 >> >>',
    '<< /Type /FontDescriptor /FontName /STSong-Light /Flags 6 /FontBBox [-25 -254 1000 880] /ItalicAngle 0 ' +
      '/Ascent 880 /Descent -120 /CapHeight 880 /StemV 93 >>',
  ]

  let file = '%PDF-1.4\n'
  let places = '0000000000 65535 f \n'
  for (const [index, object] of objects.entries()) {
    // The offset is taken before the object is appended. The header has 9 characters, so object 1
    // is listed at 0000000009. Each entry must be exactly 20 bytes, trailing space included.
    places += `${String(file.length).padStart(10, '0')} 00000 n \n`
    file += `${index + 1} 0 obj\n${object}\nendobj\n`
  }
  // Seven objects and the free entry 0 make 8.
  const size = objects.length + 1
  return `${file}xref\n0 ${size}\n${places}trailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF\n`
}
