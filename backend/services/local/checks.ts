/*
 * Checks and converts the text fields of a local-service call. readCall finds the caller, then
 * returns small readers bound to that call, which the handler runs in the order its refusals
 * should appear. They all go through must, which throws, so the code after a reader can rely on
 * its value.
 */
import dayjs from 'dayjs'
import type { DictionaryName } from '../../../src/services/local'
import { caller, refusal, type Call } from '../../service'
import { isMobile } from '../../town'
import { districtOf, titleOf } from './catalogue'
import type { Market } from './market'

/**
 * Drops blanks and duplicates: "a,,b,a" gives a and b, and a missing field gives an empty list.
 */
export const partsOf = (text = '') => [...new Set(text.split(',').filter(Boolean))]

/** Reads the fields of a logged-in person's call. The first that is wrong ends the call with a refusal. */
export function readCall(call: Call, market: Market) {
  const me = caller(call, 'userId')
  const fields = call.get('fields')

  // Any falsy value is refused, including 0 and an empty string. Otherwise the value comes back
  // with its type narrowed, so callers can look up and check in one step.
  function must<Value>(value: Value, reason: string) {
    if (!value) throw refusal(call, reason)
    return value as NonNullable<Exclude<Value, false>>
  }

  // With least set to 0 the field becomes optional. Lengths are measured after trimming.
  function text(field: string, label: string, most: number, least = 1) {
    const typed = (fields[field] ?? '').trim()
    must(typed || !least, `${label}不能为空`)
    must(typed.length >= least, `${label}至少${least}个字`)
    must(typed.length <= most, `${label}不能超过${most}个字`)
    return typed
  }

  function code(field: string, dictionary: DictionaryName, label: string) {
    must(titleOf(dictionary, fields[field]), `请选择${label}`)
    return Number(fields[field])
  }

  function day(value: string | undefined = '', label: string) {
    // Formatting the parsed date back catches impossible days: "2024-02-30" rolls over to
    // 2024-03-01 and no longer matches. A missing value fails too.
    must(dayjs(value).format('YYYY-MM-DD') === value, `请选择${label}`)
    return value
  }

  function phone(field: string) {
    must(isMobile(fields[field] ?? ''), '手机号码有误，请重新输入！')
    return fields[field]
  }

  /** Only what the person uploaded: a file id must not bring somebody else's ID card into a post. */
  function pictures(field: string, most: number) {
    const ids = partsOf(fields[field])
    must(ids.length <= most, `最多上传${most}张图片`)
    return ids.map(id => must(market.files.own(me, id), '图片已失效，请重新上传').address)
  }

  function districts(field: string) {
    const codes = partsOf(fields[field])
    // An empty list passes, here and in positions and pictures; a caller that needs at least one
    // entry must check that itself.
    must(codes.every(districtOf), '请选择区域')
    return codes
  }

  function positions() {
    const ids = partsOf(fields.positionType)
    must(ids.every(market.positionOf), '请选择职位类别')
    must(ids.length <= 7, '最多选7个')
    return ids
  }

  // Not run by readCall itself, so a disabled person is stopped only where a handler calls this.
  const mustBeActive = () => must(!market.disabled.has(me), '用户已停用，请联系管理员')

  return { me, fields, must, text, code, day, phone, pictures, districts, positions, mustBeActive }
}

export type Reader = ReturnType<typeof readCall>
