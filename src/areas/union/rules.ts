import type { FormRow } from '@/components/form/rows'
import type { SmsKind } from '@/services/sms'

export const isFixedLine = (text: string) => /^0\d{2,3}-?\d{7,8}$/.test(text)
export const isChinese = (text: string) => /^[\u2E80-\u9FFF]+$/.test(text)
export const isCreditCode = (text: string) => /^[\dA-Z]{18}$/.test(text)

/** What the letter box can't store. */
const pictographs = [
  /[\u{1F000}-\u{1FBFF}]/u,
  /[\u2122-\u2B55\u00A9\u00AE\u303D\u3030]/,
  /[\u203C-\u3299]\uFE0F/,
  /[\d*#|]\uFE0F\u20E3|[\d#|]\u20E3/,
]
export const hasPictograph = (text: string) => pictographs.some(pattern => pattern.test(text))

const wrongPhone = '手机号码有误，请重填'

/** The row in which the person in charge confirms an application by the code sent to their number. */
export const codeRow = <PhoneKey extends string>(type: SmsKind, phoneKey: PhoneKey) =>
  ({
    key: 'yzm',
    label: '验证码',
    kind: 'code',
    placeholder: '请输入验证码',
    required: true,
    sms: {
      type,
      phoneKey,
      emptyText: wrongPhone,
      wrongText: wrongPhone,
      askedText: '已请求！',
    },
  }) as const satisfies FormRow
export const wrongCode = { refusal: '验证码有误，请重试' }

/** What the older forms and lists say when no answer comes. */
export const noAnswer = { failure: '请求失败,请检查您的网络是否正常' }
