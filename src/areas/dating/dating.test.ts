/*
 * Checks the dating area's rules where stored or received data is turned into something else: ID
 * numbers, profiles, searches, requirements and the service's answers. The form's checks and the
 * ethnic search run on plain values, while tests that reach the service replace the global `fetch`
 * and put it back at their end.
 */
import dayjs from 'dayjs'
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { storage } from '@/kit'
import { removeComment, type DatingProfile } from '@/services/dating'
import { useHunlian } from '@/store/hunlian'
import { birthOf } from './birth'
import { fetchOwnDetail } from './own'
import { checks } from './profile/checks'
import { findEthnicRows } from './profile/ethnicGroups'
import { bodyOf, valuesOf, type Values } from './profile/values'
import { agesNear, choicesOf, recordOfChoices } from './search/conditions'
import { requirementsOf, spouseBodyOf } from './search/requirements'

// The first two rows stand on either side of a birthday, 7 March. The third is a number of 15
// digits: 851222 is read as 22 December 1985, the very day on which 摩羯 begins.
test.for([
  ['123400199003070011', '2026-03-06', { age: 35, zodiac: '马', constellation: '双鱼座' }],
  ['123400199003070011', '2026-03-07', { age: 36, zodiac: '马', constellation: '双鱼座' }],
  [123400851222001, '2026-01-01', { age: 40, zodiac: '牛', constellation: '摩羯座' }],
  ['1234', '2026-01-01', undefined],
] as const)('the ID number %s on %s', ([idCard, today, told]) => expect(birthOf(idCard, dayjs(today))).toEqual(told))

test('the store reads the sex from old ID numbers too, and forgets the person but not the place', () => {
  const hunlian = useHunlian(createPinia())
  hunlian.keepIdCard('123400850612001')
  expect(hunlian.sex).toBe(1)
  hunlian.qianshou({ userId: 'u1', name: '名', nickname: '昵', showNameFlag: '1' })
  expect(hunlian.qianshouname).toBe('昵')
  // Set by hand after the match, so that the last check can tell what `clearUserMsg` empties from
  // what it leaves.
  hunlian.quyu = '城东区'
  hunlian.clearUserMsg()
  expect(hunlian).toMatchObject({ sex: 0, qianshouid: '', quyu: '城东区' })
})

test('a WeChat id that is changed while the profile is on its way stays', async () => {
  setActivePinia(createPinia())
  let answer = (_: Response) => {}
  const asked = new Promise<void>(resolve =>
    vi.stubGlobal('fetch', () => {
      resolve()
      return new Promise<Response>(arrive => (answer = arrive))
    }),
  )
  const detail = fetchOwnDetail()
  // Only once `fetch` has been called is the profile on its way and `answer` the function that
  // resolves it. Without this wait the reply could go to the empty function, and `detail` would
  // never settle.
  await asked
  useHunlian().keepWx('new')
  answer(Response.json({ code: 200, data: { tsUserDetailD: { wxNo: 'old' } } }))
  await detail
  expect(storage.get('wx')).toBe('new')
  vi.unstubAllGlobals()
})

/**
 * Height and weight sit exactly on their limits, so that 99 and 201 below are the first values to
 * fail.
 */
const profile = {
  // Some services send figures as a number, also where they were typed as a text.
  ...{
    idCard: '123400199003070011',
    headImg: '/u/a.jpg',
    coverImg: '/u/b.jpg',
    nickname: 520,
    showNameFlag: 1,
  },
  ...{
    height: 100,
    weight: 200,
    marriage: 3,
    education: 2,
    census: '省-市-区',
    zqxt: '感情-道义-快乐',
    title: '30岁，真诚！',
  },
} as unknown as DatingProfile
const hobbies = [{ value: '7', name: '摄影', checked: 1 }]

// The third entry is the first refusal, or undefined when all checks pass. An empty cover and a
// height of 99 pass in 'certify' but are refused in 'change'.
test.for([
  ['certify', {}, undefined],
  ['change', {}, undefined],
  ['certify', { headImg: '/static/img/smavt.png', nickname: '' }, '头像不能为空'],
  ['certify', { coverImg: '', height: '99' }, undefined],
  ['change', { coverImg: '', nickname: '' }, '封面图不能为空'],
  ['change', { height: '99' }, '身高不能低于100cm'],
  ['change', { weight: '201' }, '体重不能大于200kg'],
  ['certify', { zqxt: '感情' }, '请完善志趣相投'],
  ...['😀', '©', '①', '1️⃣'].map(title => ['certify', { title }, expect.stringContaining('特殊字符')]),
] as ['certify' | 'change', Partial<Values>, string?][])('to %s with %j', ([mode, changed, text]) => {
  const values = { ...valuesOf(profile, hobbies, mode), photos: [{ url: '/u/c.jpg' }], ...changed }
  // Where two fields are wrong, the earlier check speaks: an empty cover is told before an empty
  // nickname, so the order of the checks matters here.
  expect(checks[mode].find(([, passes]) => !passes(values))?.[2]).toEqual(text)
})

// The profile has no number of children, and the body must then carry code 1, which is 无 in
// `hunlianDicts.zinv`.
test('a divorced member without stated children stays divorced', () => {
  expect(bodyOf(valuesOf(profile, hobbies, 'certify'), profile, hobbies, [])).toMatchObject({
    ...{ marriage: 3, marriageText: '离异', children: 1, education: '2', educationText: '硕士', salary: '2000-10000' },
    ...{ liveArea: '城东区', userLoves: [{ love: '7', loveText: '摄影' }] },
  })
})

// Without a gap three years either way are taken. A gap of 40 would begin at -10, which is raised
// to 0.
test.for([
  [undefined, 27, 33],
  [0, 30, 30],
  [40, 0, 70],
  ['不限', 10, 100],
] as const)('at 30 a gap of %s means %i to %i', ([gap, beginAge, endAge]) =>
  expect(agesNear(30, gap)).toEqual({ beginAge, endAge }),
)

test('a stored search comes back as it was chosen', () => {
  const chosen = { ...choicesOf(), gap: '0', photo: '1', marriage: '3', home: '云屏省-不限-不限', loves: ['12', '3'] }
  // At the age of 30 a gap of 0 makes `endAge` 30. Photo '1' is 有 in the search's choices, but is
  // stored as `hasImg` 0.
  const record = recordOfChoices(chosen, 30)
  expect(record).toMatchObject({ hasImg: 0, liveCity: '', love: '12,3', beginHeight: '150', endAge: 30 })
  expect(choicesOf(record, 0)).toEqual(chosen)
})

// A scope that is null is saved as the full range, and the open end "+" must survive the way
// through the form. Sex 3, 不限 in `genders`, is saved as 0, its place in `gendersa`.
test('stored requirements are saved unchanged', () => {
  const scopes = { age_scope: '25-100岁+', height_scope: null, weight_scope: '45-60kg', income_scope: '3000-20000元+' }
  expect(spouseBodyOf(requirementsOf({ ...scopes, sex: 3, education: 2, marital_status: 3 }))).toEqual({
    ...{ ageScope: '25-100岁+', heightScope: '100-240cm+', weightScope: '45-60kg', incomeScope: '3000-20000元+' },
    ...{ sex: 0, education: 2, maritalStatus: 3 },
  })
})

test.for([
  [{ msg: '删除完成' }, true],
  [{ flag: false }, false],
  [{ status: 'false' }, false],
  [{ code: 500 }, false],
] as const)('a deletion that answers %j is done: %s', async ([answer, isDone]) => {
  // Each answer arrives with HTTP status 200, so the outcome hangs on the body alone: one without
  // any code counts as done, and the text 'false' as a failure.
  vi.stubGlobal('fetch', async () => Response.json(answer))
  expect((await removeComment('1', '2')).isOk).toBe(isDone)
  vi.unstubAllGlobals()
})

// Letters are matched in either case against the initials of the syllables, from the first on:
// "hz" finds 赫哲族 but not 哈尼族. A single letter also brings its heading as a row of its own.
test.for([
  ['h', 'H 哈尼族 哈萨克族 汉族 赫哲族 回族'],
  ['hz', '汉族 赫哲族 回族'],
  ['Z', 'Z 壮族 藏族'],
  ['dwrz', '达斡尔族'],
  ['鄂', '鄂伦春族 鄂温克族'],
  ['汉', '汉族'],
])('the ethnic search for %s', ([text, names]) =>
  expect(findEthnicRows(text).map(row => row.cityName)).toEqual(names.split(' ')),
)
