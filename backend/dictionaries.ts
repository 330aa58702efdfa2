/*
 * Turns fixed word lists into the name and code pairs that forms offer, and turns a code back into
 * its word. Codes count from 1 in list order, so new entries belong at the end: one put in between
 * would change the meaning of codes already stored.
 */
import { districts } from './districts'

const nations =
  '汉族 壮族 满族 回族 苗族 维吾尔族 土家族 彝族 蒙古族 藏族 布依族 侗族 瑶族 朝鲜族 白族 哈尼族 哈萨克族 黎族 傣族 畲族 傈僳族 仡佬族 东乡族 高山族 拉祜族 水族 佤族 纳西族 羌族 土族 仫佬族 锡伯族 柯尔克孜族 达斡尔族 景颇族 毛南族 撒拉族 布朗族 塔吉克族 阿昌族 普米族 鄂温克族 怒族 京族 基诺族 德昂族 保安族 俄罗斯族 裕固族 乌孜别克族 门巴族 鄂伦春族 独龙族 塔塔尔族 赫哲族 珞巴族'

/** The lists that forms offer, each entry's code being its place. */
const dictionaries: Record<string, string[]> = {
  cardType: ['居民身份证'],
  regionalisation: districts,
  sex: ['男', '女'],
  nation: nations.split(' '),
  standaedCulture: ['研究生', '大学本科', '大学专科', '中专或技校', '高中', '初中', '小学及以下'],
  politicsStatus: ['中共党员', '中共预备党员', '共青团员', '民主党派', '群众'],
  censusType: ['本市城镇', '本市农村', '外地城镇', '外地农村'],
  jobStatus: ['在岗', '灵活就业', '待岗', '失业', '退休'],
  memberStatus: ['正常', '保留会籍', '已转出'],
  personalIdentity: ['工人', '农民工', '专业技术人员', '管理人员', '公务员', '新就业形态劳动者'],
  proTech: ['无', '初级', '中级', '副高级', '正高级'],
  tecGradeCode: ['无', '初级工', '中级工', '高级工', '技师', '高级技师'],
  isLaborDispatch: ['是', '否'],
  isMember: ['是', '否'],
  unitType: ['国有企业', '集体企业', '民营企业', '外资企业', '事业单位', '社会组织'],
  letterBoxType: ['咨询', '建议', '求助', '表扬', '投诉'],
  socialSecurity: ['养老保险', '医疗保险', '失业保险', '工伤保险', '生育保险', '未缴纳'],
}

/**
 * An unknown name gives an empty list. `hasOwn` keeps out inherited names such as `toString`.
 */
export const dictionary = (name: string) =>
  Object.hasOwn(dictionaries, name)
    ? dictionaries[name].map((text, index) => ({ name: text, value: String(index + 1) }))
    : []
/**
 * Codes are compared as text: for `sex`, '2' gives 女, but '02' gives an empty string.
 */
export const wordOf = (name: string, value: string) => dictionary(name).find(entry => entry.value === value)?.name ?? ''
