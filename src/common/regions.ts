export interface Region {
  text: string
  value: string
  children?: Region[]
}

/** Provinces, their cities and the cities' districts. */
const atlas: Record<string, Record<string, string>> = {
  云屏省: {
    Quenlo市: '城东区 滨河区 城北区 古城区 高新区 临湖区 南苑区',
    Ostrel市: '中心区 港口区 西山区',
    青屿市: '青屿区 海湾区 渔浦县',
    临泽市: '泽东区 泽西区 芦洲县',
    白石市: '白石区 石桥区 松岭县',
    望山市: '望山区 溪口县',
    南渡市: '南渡区 柳湾县',
  },
  苍岚省: { 岚州市: '岚山区 江畔区 竹溪县', 丰原市: '丰原区 麦岭县' },
  沧澜省: { 澜江市: '江北区 江南区 沙洲县', 月港市: '月港区 盐田湾区' },
  其他地区: { 其他城市: '其他区县' },
}

const region = (text: string, children?: Region[]): Region => ({ text, value: text, children })

export const regions = Object.entries(atlas).map(([province, cities]) =>
  region(
    province,
    Object.entries(cities).map(([city, districts]) =>
      region(
        city,
        districts.split(' ').map(district => region(district)),
      ),
    ),
  ),
)

/** The same for a search, where each level may be left open. */
export function withAny(level: Region[], depth = 3): Region[] | undefined {
  if (!depth) return undefined
  return [region('不限'), ...level].map(({ text, children = [] }) => region(text, withAny(children, depth - 1)))
}

/** Where region pickers open: the federation's central district, and that of the second edition. */
export const homeRegion: string = import.meta.env.VELMORA_REGION || '云屏省-Quenlo市-城东区'
export const secondRegion: string = import.meta.env.VELMORA_SECOND_REGION || '云屏省-Ostrel市-中心区'
