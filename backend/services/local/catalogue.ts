/*
 * Holds the fixed lists behind local services and jobs: dictionaries, regions, and positions by
 * industry. They are written as short texts and expanded once, when the module loads. Sequences,
 * area codes and position ids are all derived from an entry's place, so reordering or inserting
 * entries changes what already stored numbers mean. Lookups by code or sequence give an empty
 * result for unknown input instead of throwing.
 */
import type { CategoryItem, DictionaryItem, DictionaryName, RegionItem } from '../../../src/services/local'
import { districts } from '../../districts'

const words = (text: string) => text.split(' ')

/** Each entry's sequence is its place. */
const dictionaries: Record<DictionaryName, string[]> = {
  service_live_category: words('保洁清洗 家电维修 搬家服务'),
  valuation_type: words('小时 平米 次 面议'),
  server_date: words('全天 工作日 周末'),
  user_defined_date: Array.from({ length: 17 }, (_, index) => `${String(index + 6).padStart(2, '0')}:00`),
  service_label: words('快速上门 明码标价 自带工具 售后保障 持证上岗 会员优惠 节假日可约 损坏包赔'),
  position_label: words('五险一金 包吃 包住 周末双休 年底双薪 带薪年假 加班补助 交通补贴 免费培训 节日福利'),
  salary: words('2000-3000 3000-4000 4000-5000 5000-6000 6000-8000 8000-10000 10000-15000 15000-20000'),
  education: words('初中及以下 高中 中专/技校 大专 本科 硕士及以上'),
  work_year: words('经验不限 1年以内 1-3年 3-5年 5-10年 10年以上'),
}

/**
 * The name may be any string, and hasOwn keeps one such as "toString" from reaching an inherited
 * property. As an example of the numbering, user_defined_date runs from 06:00 at sequence 1 to
 * 22:00 at 17.
 */
export const entriesOf = (name: string): DictionaryItem[] =>
  Object.hasOwn(dictionaries, name)
    ? dictionaries[name as DictionaryName].map((title, index) => ({ sequence: index + 1, title }))
    : []
/** Empty for a sequence that the dictionary lacks. */
export const titleOf = (name: DictionaryName, sequence: unknown) => dictionaries[name][Number(sequence) - 1] ?? ''
/**
 * The reverse of titleOf. An unknown title gives 0, as indexOf returns -1, and 0 is no valid
 * sequence.
 */
export const sequenceOf = (name: DictionaryName, title: string) => dictionaries[name].indexOf(title) + 1

const cityDistricts = {
  Quenlo市: districts,
  青屿市: words('屿城区 海棠区 石桥县'),
  临泽市: words('泽安区 柳岸区 丰禾县'),
  白石市: words('白塔区 玉泉县'),
}

export const cities = Object.entries(cityDistricts).map(([areaName, names], index) => {
  // The second city gets 990200 and its first district 990201. The step of 100 leaves room for 99
  // districts before codes run into the next city's.
  const code = 990100 + index * 100
  const areaCodeConfDtoList = names.map((name, place) => ({ areaCode: String(code + place + 1), areaName: name }))
  return { areaCode: String(code), areaName, areaCodeConfDtoList }
})
export const province: RegionItem = { areaCode: '990000', areaName: '云屏省', areaCodeConfDtoList: cities }

/**
 * Each district carries its city's name and code, so finding a district by code needs no second
 * search for the city.
 */
export const allDistricts = cities.flatMap(city =>
  city.areaCodeConfDtoList.map(district => ({ ...district, cityName: city.areaName, cityCode: city.areaCode })),
)
export const districtOf = (code: string) => allDistricts.find(({ areaCode }) => areaCode === code)

const positionsByIndustry = {
  餐饮酒店: '服务员 厨师 后厨帮工 面点师 前台接待 客房保洁',
  超市零售: '收银员 理货员 导购员 店长 生鲜加工',
  物流仓储: '快递员 分拣员 仓库管理员 货运司机 叉车工 搬运工',
  生产制造: '普工 焊工 电工 数控操作工 质检员 装配钳工',
  家政安保: '保洁员 育儿嫂 养老护理员 保安 家电维修工',
  行政财务: '文员 人事专员 会计 出纳 客服专员',
  互联网: '软件工程师 测试工程师 运营专员 平面设计',
  教育医护: '幼儿教师 托管老师 护士 药店营业员',
}

export const industries = Object.entries(positionsByIndustry).map(([categoryName, names], index) => {
  // Position ids contain the industry: the second position of industry 3 is 302. This too holds
  // for at most 99 positions each.
  const id = index + 1
  const secondDtoList = words(names).map((name, place): CategoryItem => ({
    id: id * 100 + place + 1,
    categoryName: name,
    firstId: id,
  }))
  return { id, categoryName, secondDtoList }
})
export const commonPositions = industries.flatMap(industry => industry.secondDtoList)
