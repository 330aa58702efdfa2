import { education, shouyehunyin } from '@/common/mappers'
import type { Option } from '@/components/form/rows'
import { Friendship } from '@/services/dating'

const educations = ['博士', '硕士', '本科', '大专', '高中及以下']
const children = ['无', '子女1位', '子女2位', '子女3位', '子女3位以上']
/** There is no code 2. */
const marriages = [
  { id: 1, name: '未婚' },
  { id: 3, name: '离异' },
  { id: 4, name: '丧偶' },
]
const numbered = (labels: string[]) => labels.map((label, index) => ({ label, value: index + 1 }))

/** The dating service's codes. In a plain list the place is the code. */
export const hunlianDicts = {
  education,
  marital_status: { ...shouyehunyin, 0: '未知' } as Record<string, string>,
  gender: ['请选择', '男', '女'],
  zhengjianleixing: ['请选择', '身份证'],
  marital_statusarrs: [{ id: 0, name: '不限' }, ...marriages],
  wenhua: ['请选择', ...educations],
  educationzeou: ['不限', ...educations],
  shuxiang: numbered([...'鼠牛虎兔龙蛇马羊猴鸡狗猪']),
  xingzuo: numbered(['白羊', '金牛', '双子', '巨蟹', '狮子', '处女', '天秤', '天蝎', '射手', '魔蝎', '水平', '双鱼']),
  zinv: ['请选择', ...children],
  genders: ['请选择', '男', '女', '不限'],
  gendersa: ['不限', '男', '女'],
  dshunyin: [{ id: 0, name: '请选择' }, ...marriages],
  shouyehunyin,
  hun: shouyehunyin,
}

export const datingSearchChoices = {
  gender: hunlianDicts.gendersa,
  educationzeou: hunlianDicts.educationzeou,
  marital_statusarrs: hunlianDicts.marital_statusarrs,
  photo: ['不限', '有', '无'],
  zinv: ['不限', ...children],
}

export const friendshipTexts: Record<Friendship, string> = {
  [Friendship.single]: '单身',
  [Friendship.matched]: '牵手成功',
  [Friendship.married]: '已婚',
}

/** A list as the options of a form's row, each with its code as the value. */
export const optionsOf = (list: (string | { id: number; name: string })[]): Option[] =>
  list.map((entry, index) =>
    typeof entry === 'string' ? { text: entry, value: String(index) } : { text: entry.name, value: String(entry.id) },
  )

/** Marital status and children on two wheels; a value reads "3-2". Who has never married states no children. */
export const maritalOptions = optionsOf(marriages).map(marriage => ({
  ...marriage,
  children: optionsOf(hunlianDicts.zinv).slice(1, marriage.value === '1' ? 2 : undefined),
}))
