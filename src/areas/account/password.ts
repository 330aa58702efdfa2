import { $test, $toastMsg } from '@/common/validators'
import type { Check } from '@/components/form/useForm'

type Rule = [passes: (password: string) => boolean, text: string, more?: { ms: number }]

/** The longer sentences need time to be read. */
const slowly = { ms: 4000 }

const atLeast = (length: number): Rule => [password => password.length >= length, `密码长度不得小于${length}位!`]
const ofToday: Rule[] = [
  [$test.validatePassReg, $toastMsg.user_pas_v2, slowly],
  [$test.LxStr, $toastMsg.user_pas_v3, slowly],
]
const strong = [atLeast(12), ...ofToday]
const isStrong = (password: string) => strong.every(([passes]) => passes(password))
/** All kinds of characters are in it, but too few of them. */
const isOnlyShort = (password: string) => password.length < 12 && $test.validatePassReg(password.repeat(2))

/** A known account may have a password of today already. */
const orStrong = (rules: Rule[]) =>
  rules.map(([passes, ...text]): Rule => [password => isStrong(password) || passes(password), ...text])

const rules = {
  strong,
  reset: [atLeast(8), [password => !isOnlyShort(password), $toastMsg.user_pas_v4, slowly], ...ofToday],
  /** For accounts from before the strong passwords. */
  old: [
    atLeast(8),
    [password => password.length <= 12, '密码长度不得大于12位!'],
    [$test.pas, '新密码必须为大写+小写字母+数字组成，不能有特殊字符或者中文！', slowly],
  ],
  wx: orStrong([
    atLeast(6),
    [$test.szx, '密码只能为数字，字母，下划线组成，不能有特殊字符或者中文！'],
    [$test.pass, '密码必须是数字+字母或者字母+数字！'],
  ]),
} satisfies Record<string, Rule[]>
export type PasswordKind = keyof typeof rules

/** What is wrong with a password, if anything. */
export const checkPassword = (password: string, kind: PasswordKind) =>
  rules[kind].find(([passes]) => !passes(password))?.[1]

/** The same as checks of a form's field. */
export const passwordChecks = <Field extends string>(field: Field, kind: PasswordKind) =>
  rules[kind].map(([passes, text, more]): Check<Record<Field, string>> => [
    field,
    values => passes(values[field]),
    text,
    more,
  ])
