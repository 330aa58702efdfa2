/*
 * Turns the codes of the hardship records into the words that are shown. Fixed lists are tables
 * numbered by position, while `entryFor` searches a dictionary that the caller has fetched. Both
 * compare codes as text, so 1 and '1' find the same word.
 */
import type { DictionaryEntry, Value } from '@/services/hardship'

type Code = Value | undefined

/** The words of the codes from 1 on. Any other code is shown as it came. */
function codeTable(words: string) {
  // The place of a word is its code: in '已婚 未婚 离异 丧偶' the code 3 finds 离异. A word put in the
  // middle, or a space inside a word, would shift the codes of all that follow.
  const table = new Map(words.split(' ').map((word, index) => [String(index + 1), word]))
  return (code: Code) => table.get(String(code)) ?? code
}

/**
 * In `disease` the first pieces end in a space; without it two illnesses would run together and
 * the later codes would move.
 */
export const wordFor = {
  helpType: codeTable('助学救助 医疗救助 生活救助'),
  povertyType: codeTable('低保户 低保边缘户 意外致困户'),
  health: codeTable('良好 疾病 残疾'),
  disease: codeTable(
    '恶性肿瘤 终末期肾病 深度昏迷 瘫痪 严重阿尔茨海默症 严重帕金森病 严重运动神经元病 急性心肌梗塞 脑中风后遗症 ' +
      '重大器官移植术或造血干细胞移植术 冠状动脉搭桥术 多个肢体缺失 急性或亚急性重症肝炎 良性脑肿瘤 慢性肝功能衰竭失代偿期 ' +
      '脑炎后遗症或脑膜炎后遗症 双耳失聪 双目失明 心脏瓣膜后术 严重脑损伤 严重三级烧伤 严重原发性肺动脉高压 语言能力丧失 ' +
      '重型再生障碍性贫血 主动脉手术 其他重疾 心脑血管病 精神病 肝病 血液病 糖尿病 肿瘤病 腰颈椎病 高血压病 肺病 其他一般性疾病',
  ),
  workState: codeTable('在岗 下（待）岗 失业 病退 病休 内退 其他'),
  modelWorker: codeTable('非劳模 全国劳模 省部级劳模 地市级劳模 其他'),
  marriage: codeTable('已婚 未婚 离异 丧偶'),
  companyStatus: codeTable('亏损企业 改制企业 关闭破产企业 正常 其他'),
  insurance: codeTable('无医保 城镇职工医保 城镇（乡）居民医保 新农合 职工医疗互助 商业保险 其它'),
  relation: codeTable('妻子 丈夫 父亲 母亲 子女 哥哥 弟弟 妹妹 姐姐 媳妇 女婿'),
  politics: codeTable('中共党员 共青团员 民主党派 群众'),
  gender: (code: Code) => (['0', ''].includes(String(code)) ? '男' : '女'),
  // `isSet` is declared further down, which works because it is called only once the module has
  // loaded.
  yesOrNo: (code: Code) => (isSet(code) ? '是' : '否'),
  age: (years: Code) => `${years ?? ''}岁`,
}

export const isSet = (code: Code) => String(code) === '1'

/**
 * The last entry wins when a code occurs twice, and without a dictionary the result is undefined.
 */
export const entryFor = (entries: DictionaryEntry[] | undefined, code: Code) =>
  entries?.findLast(({ value }) => String(value) === String(code))
