/** Sample places and unions of the union selector. */
export const province = '云屏省'
/**
 * Appears again in `cities`, and its union in `provinceUnions` and `cityUnions`.
 */
export const home = 'Quenlo市'

export const provinceUnions = [
  '云屏省总工会',
  '云屏省直机关工会',
  '云屏省铁路工会',
  'Quenlo市总工会',
  '青屿市总工会',
  '临泽市总工会',
  '白石市总工会',
]
/**
 * The first entry stands for no restriction, as it does in `districts`; the others are real
 * choices.
 */
export const cities = [
  '不限',
  'Quenlo市',
  '青屿市',
  '临泽市',
  '白石市',
  '望山市',
  '南渡市',
  '安溪市',
  '云台市',
  '长汀市',
  '东屏市',
  '北桥市',
]
export const districts = [
  '不限',
  '城东区',
  '城西区',
  '城南区',
  '城北区',
  '高新区',
  '滨河区',
  '南港区',
  '青石县',
  '望湖县',
  '松林县',
]
export const cityUnions = [
  'Quenlo市总工会',
  '城东区总工会',
  '城西区总工会',
  '高新区总工会',
  '滨河区总工会',
  '青石县总工会',
]
/**
 * Gives six names, '测试工会0' to '测试工会5'.
 */
export const districtUnions = [0, 1, 2, 3, 4, 5].map(number => `测试工会${number}`)
