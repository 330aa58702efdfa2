/**
 * Builds the list of ethnic groups once, when the module loads, under a header per letter, and
 * searches it. The compact text is split into names and syllables, from which the full pinyin and
 * the initials are made.
 */
interface EthnicRow {
  cityName: string
  cityPinYin: string
  /** The initials. */
  cityPY: string
  isHeader?: true
}

/** Each group's name without its "族", and the syllables of that. */
const syllables = `阿昌 a chang, 白 bai, 保安 bao an, 布朗 bu lang, 布依 bu yi, 朝鲜 chao xian, 达斡尔 da wo er, 傣 dai,
  德昂 de ang, 东乡 dong xiang, 侗 dong, 独龙 du long, 俄罗斯 e luo si, 鄂伦春 e lun chun, 鄂温克 e wen ke, 高山 gao shan,
  仡佬 ge lao, 哈尼 ha ni, 哈萨克 ha sa ke, 汉 han, 赫哲 he zhe, 回 hui, 基诺 ji nuo, 京 jing, 景颇 jing po,
  柯尔克孜 ke er ke zi, 拉祜 la hu, 黎 li, 珞巴 luo ba, 傈僳 li su, 满 man, 苗 miao, 门巴 men ba, 毛难 mao nan, 仫佬 mu lao,
  蒙古 meng gu, 怒 nu, 纳西 na xi, 普米 pu mi, 羌 qiang, 水 shui, 畲 she, 撒拉 sa la, 土 tu, 土家 tu jia, 塔塔尔 ta ta er,
  塔吉克 ta ji ke, 佤 wa, 维吾尔 wei wu er, 乌孜别克 wu zi bie ke, 锡伯 xi bo, 瑶 yao, 彝 yi, 裕固 yu gu, 壮 zhuang, 藏 zang`
/**
 * Laid over the computed row, so these fields replace what the syllables give.
 */
const exceptions: Record<string, Partial<EthnicRow>> = { 阿昌: { cityPinYin: 'achang' }, 达斡尔: { cityPY: 'dwrz' } }

/**
 * "白 bai" gives 白族, "baizu" and "bz". For 达斡尔 the computed "dwez" is replaced by "dwrz".
 */
const groups = syllables.split(/,\s+/).map((entry): EthnicRow => {
  const [name, ...sounds] = [...entry.split(' '), 'zu']
  const cityPY = sounds.map(sound => sound[0]).join('')
  return { cityName: `${name}族`, cityPinYin: sounds.join(''), cityPY, ...exceptions[name] }
})

const header = (cityName: string, key: string): EthnicRow => ({
  cityName,
  cityPinYin: key,
  cityPY: key,
  isHeader: true,
})

/**
 * 汉族 stands here twice, on top and under H. The "#" keeps the top one out of searches, which would
 * otherwise show it double.
 */
const table: EthnicRow[] = [
  header('热门', ''),
  { cityName: '汉族', cityPinYin: '##', cityPY: '##' },
  ...[...'abcdefghjklmnopqrstuvwxyz'].flatMap(letter => [
    header(letter.toUpperCase(), letter),
    ...groups.filter(({ cityPinYin }) => cityPinYin.startsWith(letter)),
  ]),
]

/** The rows that begin with the text: by characters, pinyin or initials. */
export function findEthnicRows(text: string) {
  if (!text.trim()) return table
  const sound = text.toLowerCase()
  // Headers are searched too: "b" finds the header B and its groups, "bai" just 白族.
  return table.filter(
    ({ cityName, cityPinYin, cityPY }) =>
      !cityPY.includes('#') && (cityName.startsWith(text) || cityPY.startsWith(sound) || cityPinYin.startsWith(sound)),
  )
}
