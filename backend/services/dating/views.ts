/*
 * Turns accounts into the answers that the client shows. The views build on one another: faceOf is
 * the core, candidateOf adds age and place, rowOf adds what depends on the viewer, and detailOf
 * gives the whole profile. Only detailOf can add privateOf, and only when viewer and account are
 * the same object. Sex, age and star sign are read from the identity number and not from the
 * profile.
 */
import type { Candidate, DatingMember, Someone, UserDetail } from '../../../src/services/dating'
import { Change, Sex } from '../../../src/services/dating/codes'
import { ageOf, sexOf } from '../../idNumbers'
import { unions } from '../../unions'
import { centreOf } from '../messages'
import { shownName, statusOf, type Account, type Club } from './club'

export const hobbies = '运动健身 旅行 阅读 电影 音乐 美食 摄影 户外徒步 宠物 书画 桌游 志愿服务'
  .split(' ')
  .map((name, index) => ({ value: String(index + 1), name }))

/**
 * The code is the index, so the blanks in these lists hold places and must stay.
 */
const educations = ['', '博士', '硕士', '本科', '大专', '高中及以下']
const marriages = ['', '未婚', '', '离异', '丧偶']
const friendships = ['', '单身', '牵手成功', '已婚']
const signs = '水瓶 双鱼 白羊 金牛 双子 巨蟹 狮子 处女 天秤 天蝎 射手 摩羯'.split(' ')
/** The day on which a month's new sign begins. */
const firstDays = [20, 19, 21, 20, 21, 22, 23, 23, 23, 24, 23, 22]

export const sexCodeOf = ({ person }: Account) => (sexOf(person.idCard) === '男' ? Sex.male : Sex.female)

/** The place of the star sign in the year, from 0 for the one that begins in January. */
export function signOf({ person }: Account) {
  // Characters 10 to 13 of the identity number are month and day. January 15 lies before the 20th
  // and falls back to 11, 摩羯; January 20 gives 0, 水瓶.
  const month = Number(person.idCard.slice(10, 12)) - 1
  return Number(person.idCard.slice(12, 14)) < firstDays[month] ? (month + 11) % 12 : month
}

export function unionOf({ town }: Club, { person }: Account) {
  // Somebody without a membership gets empty strings, and the code is then empty unless a union
  // has an empty name.
  const { laborunName = '', unitName = '' } = town.members.membershipOf(person) ?? {}
  return { laborunName, unitName, laborunCode: unions.find(({ name }) => name === laborunName)?.code ?? '' }
}

// Every answer about another member is made of the four views below. They name each field that they give away.

export const faceOf = (account: Account) =>
  ({
    userId: account.person.id,
    name: shownName(account),
    nickname: account.statement.nickname,
    showNameFlag: account.statement.showNameFlag,
    sex: sexCodeOf(account),
    headImg: account.statement.headImg,
  }) satisfies Someone

export function candidateOf(account: Account) {
  const { height, liveCity, liveArea } = account.statement
  return {
    ...faceOf(account),
    makingFriendsStatus: account.friendship,
    age: ageOf(account.person.idCard),
    height,
    liveCity,
    liveArea,
    live_city: liveCity,
    live_area: liveArea,
  } satisfies Candidate
}

export function rowOf(club: Club, viewer: Account, account: Account) {
  const { weight, education, title } = account.statement
  // One 0 or 1 goes out under three names, which have to stay equal.
  const isFollowed = Number(viewer.follows.has(account))
  return {
    ...candidateOf(account),
    weight,
    education,
    title,
    hasFllow: isFollowed,
    has_fllow: isFollowed,
    count: isFollowed,
    authentication_status: statusOf(account),
    makingFriendsStatusText: friendships[account.friendship],
    isOnline: Number(account.sample?.isOnline || centreOf(club.town).isConnected(account.person.id)),
  } satisfies DatingMember & { has_fllow: number }
}

export function detailOf(club: Club, viewer: Account, account: Account): UserDetail {
  // photos and loves are taken out because they are answered separately, in other shapes. The rest
  // goes out whole, so a field added to the statement will reach other viewers too.
  const { photos, loves, ...stated } = account.statement
  const { idCard } = account.person
  // The order of the spreads counts: faceOf overrides the statement's fields, and for the member's
  // own profile privateOf comes last and replaces the shown name with the real one. The zodiac
  // string starts with 猴 because a year such as 1992 divides evenly by 12.
  return {
    tsUserDetailD: {
      ...stated,
      ...faceOf(account),
      nation: '汉族',
      age: idCard ? ageOf(idCard) : null,
      zodiac: idCard ? '猴鸡狗猪鼠牛虎兔龙蛇马羊'[Number(idCard.slice(6, 10)) % 12] : null,
      constellation: idCard ? `${signs[signOf(account)]}座` : null,
      marriageText: marriages[stated.marriage ?? 0],
      educationText: educations[stated.education ?? 0],
      authenticationStatus: statusOf(account),
      makingFriendsStatus: account.friendship,
      ...(viewer === account ? privateOf(club, account) : { isFllowEachOther: Number(viewer.follows.has(account)) }),
    },
    fllowCount: club.followsOf(account).length,
    fansCount: club.fansOf(account).length,
    userPhotos: photos,
    loveDtos: hobbies.map(hobby => ({ ...hobby, checked: Number(loves.includes(hobby.value)) })),
  }
}

/** For the member's own eyes only. */
function privateOf(club: Club, account: Account) {
  const { person, change, wxNo } = account
  // The profile's own phone number wins over the person's. myStatus is 0 without a pending change,
  // and an empty reasons text still counts as in review.
  return {
    ...unionOf(club, account),
    name: person.realName,
    idCard: person.idCard,
    phone: account.phone || person.phone,
    wxNo,
    myStatus: change ? (change.reasons ? Change.refused : Change.inReview) : 0,
    reasons: change?.reasons ?? '',
  }
}
