/*
 * Answers the searches for a partner. Each route turns its request fields into a Test, a yes-or-no
 * question about one account, and find puts it to the club's other accounts and returns one page
 * of rows. Most routes choose the question through testFor; '/recommend/searchUser' has translate
 * rename its fields and then goes straight to meets.
 */
import { Friendship, SearchBy } from '../../../src/services/dating/codes'
import { ageOf } from '../../idNumbers'
import type { Account, Club } from './club'
import { insist, pageBy, type Desk } from './operations'
import { rowOf, sexCodeOf, signOf } from './views'

type Fields = Record<string, string | undefined>
type Test = (other: Account) => boolean

/**
 * A missing or empty bound is no bound. A null value counts as 0, so a member without a height
 * fails a least of 150 but passes a most of 190.
 */
const isWithin = (value: number | null, least?: string, most?: string) =>
  (!least || Number(value) >= Number(least)) && (!most || Number(value) <= Number(most))
const isCode = (value: number | null, wanted?: string) => !Number(wanted) || value === Number(wanted)
const places = ['workProvince', 'workCity', 'workArea', 'liveProvince', 'liveCity', 'liveArea'] as const

/** The custom search: whatever is empty or 0 is no condition. */
const meets =
  (wanted: Fields): Test =>
  other => {
    // All conditions must hold together. For hasImg, '0' asks for members with photos and any
    // other value for members without. One shared hobby is enough: '2,5' finds somebody whose
    // loves hold just '5'.
    const { statement } = other
    return (
      isCode(sexCodeOf(other), wanted.sex) &&
      isWithin(ageOf(other.person.idCard), wanted.beginAge, wanted.endAge) &&
      isWithin(statement.height, wanted.beginHeight, wanted.endHeight) &&
      isWithin(statement.weight, wanted.beginWeight, wanted.endWeight) &&
      isCode(statement.education, wanted.education) &&
      isCode(statement.marriage, wanted.marriage) &&
      isCode(statement.children, wanted.children) &&
      places.every(place => !wanted[place] || statement[place] === wanted[place]) &&
      (!wanted.hasImg || (wanted.hasImg === '0') === statement.photos.length > 0) &&
      (!wanted.love || wanted.love.split(',').some(love => statement.loves.includes(love)))
    )
  }

/** The first generation's conditions under the names of the current ones. */
function translate(fields: Fields): Fields {
  // '25-不限' becomes '25' and '', which isWithin reads as a least age with no upper end. A part
  // that is absent stays undefined and sets no condition either.
  const parts = (name: string) => (fields[name] ?? '').split('-').map(part => part.replace('不限', ''))
  const [beginAge, endAge] = parts('age')
  const [beginHeight, endHeight] = parts('height')
  const [beginWeight, endWeight] = parts('weight')
  const [workProvince, workCity, workArea] = parts('work_address')
  const [liveProvince, liveCity, liveArea] = parts('live_address')
  return {
    ...fields,
    ...{ sex: fields.gender, marriage: fields.marital_status, hasImg: fields.img_status },
    ...{ beginAge, endAge, beginHeight, endHeight, beginWeight, endWeight },
    ...{ workProvince, workCity, workArea, liveProvince, liveCity, liveArea },
  }
}

const firstValue = ({ statement }: Account) => statement.zqxt?.split('-')[0]

function testFor(me: Account, fields: Fields): Test {
  // Here the sex is a condition like the rest and may be left open; the kinds below insist on the
  // other sex.
  if (fields.searchType === String(SearchBy.wishes)) return meets(fields)
  const tests: Record<string, Test> = {
    [SearchBy.age]: other => isWithin(ageOf(other.person.idCard), fields.beginAge, fields.endAge),
    [SearchBy.interests]: other =>
      firstValue(other) === firstValue(me) || other.statement.loves.some(love => me.statement.loves.includes(love)),
    // Fire goes with air, earth with water: every second sign.
    [SearchBy.starSign]: other => signOf(other) % 2 === signOf(me) % 2,
  }
  // A missing or unknown searchType finds no entry, which leaves the sex as the only condition.
  const test = tests[Number(fields.searchType)]
  return other => sexCodeOf(other) !== sexCodeOf(me) && (!test || test(other))
}

function find(club: Club, me: Account, test: Test, fields: Fields) {
  insist(club.town.members.membershipOf(me.person), '工会会员才能使用职工婚恋')
  const found = club.othersFor(me).filter(other => other.friendship !== Friendship.married && test(other))
  // Latest certification first. Sorting must come before pageBy, or the order would hold only
  // inside a page.
  found.sort((one, other) => other.certifiedAt - one.certifiedAt)
  return pageBy(found, fields).map(other => rowOf(club, me, other))
}

export function recommending({ club, current, legacy }: Desk) {
  for (const path of ['user/appRecommendedPage', 'user/appRecommendedOtherPage'])
    current(path, (me, fields) => ({ records: find(club, me, testFor(me, fields), fields) }))

  legacy('/recommend/searchQQGG', (me, fields) => ({ list: find(club, me, testFor(me, fields), fields) }))
  legacy('/recommend/searchUser', (me, fields) => ({ list: find(club, me, meets(translate(fields)), fields) }))
}
