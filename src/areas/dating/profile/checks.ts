/*
 * Holds the checks of the profile form, one list per mode; looking at a profile needs none. A
 * check names a field, a test that passes on a truthy result, and the text for a failure. Checks
 * used by both certifying and changing are constants, and each list sets its own order.
 */
import type { Check } from '@/components/form/useForm'
import type { Values } from './values'

/**
 * Without the `g` flag `test` keeps no position between calls. The fourth range covers more than
 * emoji: "→" and "①" are turned down too.
 */
const emoji = new RegExp(
  [
    '[\\u{1F000}-\\u{1FBFF}]',
    '[\\d*#]\\uFE0F\\u20E3',
    '[\\d#]\\u20E3',
    '[\\u2122-\\u2B55]',
    '[\\u203C-\\u3299]\\uFE0F',
    '[\\u303D\\u3030\\u00A9\\u00AE]',
  ].join('|'),
  'u',
)

/**
 * Works for texts and lists alike, as a length of 0 fails.
 */
const filled = (field: keyof Values, text: string): Check<Values> => [field, values => values[field].length, text]

// The app's own pictures stand in for a missing avatar, and are none.
const avatar: Check<Values> = ['headImg', ({ headImg }) => headImg && !headImg.startsWith('/static/'), '头像不能为空']
const marital = filled('marital', '婚姻状况/子女情况不能为空')
const census = filled('census', '户籍不能为空')
const photos = filled('photos', '个人照片不能为空')
const nickname = filled('nickname', '昵称不能为空')
const display: Check<Values> = ['showNameFlag', ({ showNameFlag }) => /^[12]$/.test(showNameFlag), '对外显示不能为空']
const height = filled('height', '身高不能为空')
const weight = filled('weight', '体重不能为空')
/**
 * Empty parts don't count: "a-b-c" passes, "a--c" has two and fails.
 */
const ranking: Check<Values> = ['zqxt', ({ zqxt }) => zqxt.split('-').filter(Boolean).length === 3, '请完善志趣相投']
const wishes: Check<Values>[] = [
  filled('education', '文化程度不能为空'),
  filled('loves', '兴趣爱好不能为空'),
  filled('title', '择偶标准不能为空'),
  ['title', ({ title }) => !emoji.test(title), '择偶标准不允许有特殊字符或者表情包，请重新输入'],
]

/**
 * The limits themselves pass: a height of 100 or 240 is accepted.
 */
export const checks = {
  view: [],
  certify: [
    avatar,
    marital,
    census,
    photos,
    nickname,
    display,
    height,
    weight,
    filled('home', '请选择现居地址'),
    filled('work', '请选择工作区域'),
    ...wishes,
    ranking,
  ],
  change: [
    photos,
    census,
    filled('coverImg', '封面图不能为空'),
    nickname,
    filled('zodiac', '属相不能为空'),
    ranking,
    filled('constellation', '星座不能为空'),
    height,
    ['height', values => Number(values.height) >= 100, '身高不能低于100cm'],
    ['height', values => Number(values.height) <= 240, '身高不能高于240cm'],
    weight,
    ['weight', values => Number(values.weight) >= 30, '体重不能小于30kg'],
    ['weight', values => Number(values.weight) <= 200, '体重不能大于200kg'],
    filled('home', '现居地址不能为空'),
    filled('work', '工作区域不能为空'),
    ...wishes,
    avatar,
    marital,
    display,
  ],
} satisfies Record<string, Check<Values>[]>
