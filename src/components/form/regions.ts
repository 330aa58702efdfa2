import type { Option } from './rows'

/** Sample regions, as the city itself is one. Codes follow from the order, so new names go at the end of their list. */
const districtsByCity: Record<string, Record<string, string>> = {
  北原省: { 朔川市: '朔城区 雁回区 长亭县', 松岭市: '松山区 林海县' },
  东澜省: { 海晏市: '港湾区 观潮区 渔浦县', 沧浦市: '沧江区 盐田县', 鹭洲市: '鹭岛区 芦湾县' },
  江源省: { 云溪市: '溪口区 云岭区 白沙县 桃源县', 青岚市: '岚山区 望江区 松坪县', 澄湖市: '湖滨区 莲塘区' },
  云屏省: {
    青屿市: '屿城区 海棠区 石桥县',
    临泽市: '泽安区 柳岸区 丰禾县',
    Quenlo市: '城东区 滨河区 城北区 古城区 高新区 临湖区 南苑区 城西区 城南区 南港区 青石县 望湖县 松林县',
    白石市: '白塔区 玉泉县',
    望山市: '山前区 翠峰县',
    南渡市: '渡口区 枫桥县',
    Ostrel市: '中心区 港口区 西山区',
  },
  南岭省: { 榕川市: '榕城区 荔湖区 茶岭县', 桂浦市: '桂溪区 竹海县' },
  西嶂省: { 金沙岭市: '金川区 雪峰县', 月泉市: '月湖区 胡杨县' },
}
const streets = '人民路街道 建设路街道 解放路街道 新华街道 和平街道'

const numbered = (parentCode: string, index: number) => parentCode + String(index + 1).padStart(2, '0')
const leaves = (names: string, parentCode: string) =>
  names.split(' ').map((text, index) => ({ text, value: numbered(parentCode, index) }))

function regionTree(hasStreets: boolean): Option[] {
  const districtsOf = (names: string, cityCode: string) =>
    leaves(names, cityCode).map(district => ({
      ...district,
      children: hasStreets ? leaves(streets, district.value) : undefined,
    }))
  return Object.entries(districtsByCity).map(([province, cities], place) => {
    const code = String(91 + place)
    const children = Object.entries(cities).map(([text, names], index) => {
      const value = numbered(code, index)
      return { text, value, children: districtsOf(names, value) }
    })
    return { text: province, value: code, children }
  })
}

/** Province, city and district. */
export const regions = regionTree(false)
export const regionsWithStreets = regionTree(true)
/** The federation's own city and its central district. */
export const homeRegion = import.meta.env.VELMORA_REGION || '云屏省-Quenlo市-城东区'
/** The same of the second edition. */
export const secondRegion = import.meta.env.VELMORA_SECOND_REGION || '云屏省-Ostrel市-中心区'
