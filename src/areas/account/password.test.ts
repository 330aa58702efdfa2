/*
 * Runs checkPassword over a table of kinds and passwords and compares the first complaint.
 */
import { expect, test } from 'vitest'
import { checkPassword, type PasswordKind } from './password'

// A row without a text expects undefined, meaning that no rule failed. Velmora#202 has 11
// characters, one too few for strong.
test.each<[PasswordKind, string, string?]>([
  ['strong', 'Velmora#202', '密码长度不得小于12位!'],
  ['strong', 'velmora#2026', '密码必须包含大写字母、小写字母、数字、特殊字符'],
  ['strong', 'Velmora#2345', '密码不能是连续3位以上正序或倒序的数字与字母'],
  ['strong', 'Velmora#2026'],
  ['reset', 'Vlm#202', '密码长度不得小于8位!'],
  ['reset', 'velmora#202', '密码必须包含大写字母、小写字母、数字、特殊字符'],
  ['reset', 'Velmora#202', '密码必须包含大写字母、小写字母、数字、特殊字符；长度为12位及以上'],
  ['old', 'Velmora202612', '密码长度不得大于12位!'],
  ['old', 'Velmora!26', '新密码必须为大写+小写字母+数字组成，不能有特殊字符或者中文！'],
  ['old', 'Velmora26'],
  ['wx', 'velmora', '密码必须是数字+字母或者字母+数字！'],
  ['wx', 'velmora#26', '密码只能为数字，字母，下划线组成，不能有特殊字符或者中文！'],
  ['wx', 'velm26'],
  ['wx', 'Velmora#2026'],
])('by the %s rule %s gets: %s', (kind, password, text) => {
  expect(checkPassword(password, kind)).toBe(text)
})
