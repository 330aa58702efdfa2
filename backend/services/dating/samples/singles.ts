/*
 * Makes up the sample singles. The tables give names, ages and wishes, and addSingle turns each
 * row into a resident, an account and, through describe, a certified profile. Nothing is random:
 * all other details follow from a seed taken from the number, so the same number brings the same
 * weight, hobbies and union each time. describe is also used alone, for an account that already
 * exists.
 */
import { Certification } from '../../../../src/services/dating/codes'
import { MemberStatus } from '../../../../src/services/membership/codes'
import { districts } from '../../../districts'
import { inventIdNumber } from '../../../idNumbers'
import { addResident } from '../../../people'
import { timeText } from '../../../time'
import { unions } from '../../../unions'
import { photoOf } from '../certification'
import type { Account, Club } from '../club'

type Single = [name: string, nickname: string, age: number, height: number, standard: string]

/** Their numbers are 13800002701 and on, their portraits man-1 and on. */
const men: Single[] = [
  ['陆子昂', '子昂爱爬山', 32, 178, '希望你也喜欢山野，周末一起出发'],
  ['沈知远', '远方的风', 34, 175, '性格温和，有话能好好说'],
  ['顾一川', '一川烟草', 30, 181, '爱笑，爱吃，愿意一起研究菜谱'],
  ['韩东升', '地铁老韩', 35, 176, '理解倒班的工作，踏实过日子'],
  ['唐嘉树', '阿树', 29, 173, '三观相合，彼此支持对方的爱好'],
  ['程立新', '程工', 33, 180, '独立开朗，喜欢小动物更好'],
  ['白景行', '小白医生', 31, 177, '善良孝顺，能一起慢慢变好'],
  ['江望舒', '江上月', 28, 183, '喜欢看电影，聊得来最重要'],
  ['冯海涛', '码头看海', 38, 174, '真诚相待，想有一个温暖的家'],
  ['叶青松', '青松', 32, 172, '爱运动，作息规律'],
  ['邵文博', '博物志', 36, 179, '爱读书，愿意陪我逛博物馆'],
  ['田晓峰', '风一样的骑手', 27, 171, '乐观勤快，一起为小家努力'],
  ['袁浩然', '浩然', 33, 185, '顾家，有自己的想法'],
  ['曹明轩', '慢半拍', 41, 176, '能接受我带着女儿，互相体谅'],
  ['丁少华', '少华', 31, 174, '已经遇到对的人，谢谢工会'],
  ['魏长安', '长安', 35, 178, '愿大家都能遇见幸福'],
]

/** 13800002801 and on, woman-1 and on. */
const women: Single[] = [
  ['苏晚晴', '晚晴', 30, 165, '有责任心，不抽烟，爱干净'],
  ['温以宁', '宁宁老师', 28, 162, '喜欢孩子，情绪稳定'],
  ['夏知秋', '一叶知秋', 32, 168, '能一起旅行，也能一起宅家'],
  ['乔安然', '安然', 27, 160, '幽默一点，真诚一点'],
  ['方若琳', '琳琳不加班', 31, 166, '上进踏实，尊重彼此的工作'],
  ['孟书瑶', '书瑶', 34, 163, '爱读书，有耐心，会做饭加分'],
  ['姜雨薇', '薇薇', 26, 167, '阳光爱运动，身高175以上'],
  ['秦思雨', '思雨', 29, 161, '顾家，愿意分担家务'],
  ['黎晓萌', '萌萌和猫', 33, 164, '不怕猫，脾气好'],
  ['谭静怡', '静怡', 39, 162, '成熟稳重，真心想成家'],
  ['贺云舒', '云卷云舒', 43, 165, '身体健康，相互做个伴'],
  ['毕小雪', '小雪', 30, 158, '聊得来，遇事有商量'],
  ['任可欣', '可欣', 45, 163, '为人厚道，能包容彼此的家人'],
  ['傅清妍', '清妍', 36, 170, '有担当，热爱生活'],
  ['崔悦', '悦悦', 29, 164, '已经牵手啦，祝大家好运'],
  ['石楠', '石楠花开', 33, 166, '我们在工会的活动上认识'],
]

export const picture = (name: string) => `/u/cms/dating/${name}.webp`

/**
 * The search by interests compares only the part before the first hyphen, so the first and the
 * last ranking count as a match.
 */
const rankings = ['感情-道义-快乐', '快乐-感情-道义', '道义-感情-快乐', '感情-快乐-道义']
const salaries = ['5000-8000', '6000-9000', '8000-10000', '4000-6000']
/**
 * addSingle takes the first unit of a union, so unions without units must be left out.
 */
const withUnits = unions.filter(({ units }) => units.length)

/** A certified profile. `seed` varies what no table tells. */
export function describe(account: Account, [, nickname, age, height, title]: Single, portrait: string, seed: number) {
  // Most live and work in the centre, where the search looks first.
  const district = districts[seed % 3 === 2 ? seed % districts.length : 0]
  // Three hobby codes from '1' to '12', the values of the hobbies in the views. Seed 0 gives '1',
  // '4' and '5', and photos then holds the portrait, hobby-1, hobby-4 and hobby-5.
  const loves = [seed % 12, (seed * 5 + 3) % 12, (seed * 7 + 4) % 12].map(index => String(index + 1))
  // From 38 on a single is divorced and gets the second children code; the marriage codes 1 and 3
  // are 未婚 and 离异 in the views.
  const isDivorced = age > 37
  account.statement = {
    nickname,
    showNameFlag: seed % 5 === 1 ? 2 : 1,
    headImg: picture(portrait),
    coverImg: picture(`cover-${(seed % 4) + 1}`),
    height,
    weight: height - 108 + (seed % 5),
    marriage: isDivorced ? 3 : 1,
    children: isDivorced ? 2 : 1,
    education: [3, 3, 2, 4, 3, 5, 1][seed % 7],
    census: `云屏省-Quenlo市-${districts[seed % districts.length]}`,
    liveProvince: '云屏省',
    liveCity: 'Quenlo市',
    liveArea: district,
    workProvince: '云屏省',
    workCity: 'Quenlo市',
    workArea: district,
    salary: salaries[seed % 4],
    zqxt: rankings[seed % 4],
    title,
    loves,
    photos: [portrait, ...new Set(loves.map(love => `hobby-${love}`))].map((name, index) =>
      photoOf(`${account.person.id}p${index}`, picture(name)),
    ),
  }
  // Seed 0 was certified 3 days ago on an application from 4 days ago. A larger seed lies further
  // back and so comes later in the search, which sorts by this time.
  account.certifiedAt = Date.now() - (seed + 3) * 86_400_000
  const application = { headImg: picture(portrait), nickname, createTimeS: timeText(-seed - 4) }
  account.applications = [{ ...application, approval_msg: '审核通过', authenticationStatus: Certification.certified }]
}

/** Gives a sample single an account, a place in a union and a certified profile. */
export function addSingle(club: Club, number: number, single: Single, portrait: string) {
  const [name, nickname, age] = single
  // The last two digits less one: 2701 and 2801 both give 0, so a man and a woman at the same
  // place in their tables share a seed.
  const seed = (number % 100) - 1
  const twoDigits = (value: number) => String(value).padStart(2, '0')
  // Seed 15 gives month 04 and day 25. The day stays within 1 to 27, so it exists in each month.
  // Until the birthday has passed this year, the real age is one below the table's.
  const birthDay = `${new Date().getFullYear() - age}-${twoDigits(((seed * 5) % 12) + 1)}-${twoDigits(((seed * 7) % 27) + 1)}`
  const union = withUnits[number % withUnits.length]
  // The portrait's name decides the sex: a man gets an odd sequence number, 701 for seed 0, and
  // others an even one, as Chinese identity numbers mark sex by parity. The views read the sex
  // back from there.
  const person = addResident(club.town, {
    phone: `1380000${number}`,
    status: MemberStatus.found,
    name,
    nickName: nickname,
    idNumber: inventIdNumber(birthDay, 700 + seed * 2 + Number(portrait.startsWith('man'))),
    union: union.name,
    unit: union.units[0].name,
  })
  // The account comes from the resident, and describe builds the photo ids from the person's id,
  // so the three steps cannot change places.
  const account = club.accountOf(person)
  describe(account, single, portrait, seed)
  account.wxNo = `quenlo_${number}`
  account.sample = { isOnline: seed % 3 === 0 }
  return account
}

export const addSingles = (club: Club) => ({
  men: men.map((man, index) => addSingle(club, 2701 + index, man, `man-${index + 1}`)),
  women: women.map((woman, index) => addSingle(club, 2801 + index, woman, `woman-${index + 1}`)),
})
