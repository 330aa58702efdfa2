/*
 * Words a resume for lists and pages: its name, age of an entry, background and wish. The
 * functions keep no state; those about time take `now` as a parameter, so a fixed moment can be
 * passed.
 */
import dayjs from 'dayjs'
import type { Numeric } from '@/common/records'
import { datePart } from '@/common/texts'
import { Flag, type ResumeRecord, type ResumeRow } from '@/services/local'
import { partsOf } from '../choices'
import { joined, salaryText } from '../posts'

const compoundSurnames = new Set(
  `欧阳 太史 端木 上官 司马 东方 独孤 南宫 万俟 闻人 夏侯 诸葛 尉迟 公羊 赫连 澹台 皇甫 宗政 濮阳 公冶 太叔
  申屠 公孙 慕容 仲孙 钟离 长孙 宇文 城池 司徒 鲜于 司空 汝嫣 闾丘 子车 亓官 司寇 巫马 公西 颛孙 壤驷 公良
  漆雕 乐正 宰父 谷梁 拓跋 夹谷 轩辕 令狐 段干 百里 呼延 东郭 南门 羊舌 微生 公户 公玉 公仪 梁丘 公仲 公上
  公门 公山 公坚 左丘 公伯 西门 公祖 第五 公乘 贯丘 公皙 南荣 东里 东宫 仲长 子书 子桑 即墨 达奚 褚师`.split(/\s+/),
)

/** Splits a name into the surname and the given name. */
export function getFirstName(fullName?: Numeric | null): [surname: string, givenName: string] {
  const name = String(fullName ?? '')
  // A compound surname needs a third character: "司马光" splits after two, but "司马" is read as 司 and
  // 马.
  const length = name.length > 2 && compoundSurnames.has(name.slice(0, 2)) ? 2 : 1
  return [name.slice(0, length), name.slice(length)]
}

type Named = Pick<ResumeRecord, 'realName' | 'realNameShow' | 'sex'>
export const isMale = ({ sex }: Named) => Number(sex) === 1

/** The name as its owner wants it to be read. */
export function shownName(resume: Named) {
  // Only an explicit `no` shortens the name; a missing setting shows it in full.
  if (Number(resume.realNameShow) !== Flag.no) return resume.realName ?? ''
  return getFirstName(resume.realName)[0] + (isMale(resume) ? '先生' : '女士')
}

export function dayLabel(time?: string, now = dayjs()) {
  // `find` passes the index as second argument, so a label's place in the array is its number of
  // days back.
  const isThatDay = (_: string, days: number) => !!time && now.subtract(days, 'day').isSame(time, 'day')
  return ['今天', '昨天', '2天前'].find(isThatDay) ?? datePart(time)
}

export function timeAgo(time?: string, now = dayjs()) {
  // NaN fails both comparisons below, so a missing time falls through to `dayLabel`.
  const minutes = time ? now.diff(time, 'minute') : NaN
  if (minutes < 1) return '刚刚'
  return minutes < 60 ? `${minutes}分钟前` : dayLabel(time, now)
}

export function backgroundOf(row: ResumeRow) {
  // Rows carry the years under different names; the first that isn't empty counts.
  const years = row.workYearStr || row.resumeWorkYearStr || row.browseWorkYearStr
  return joined(' ｜ ', row.age == null ? '' : `${row.age}岁`, row.highestSchoolingStr, years)
}

/** A resume that was received names the job that it was sent to, in place of the wanted positions. */
export function wishOf(row: ResumeRow) {
  const positions = row.positionStr || row.resumePositionStr || row.browsePositionStr
  // With no positions and a `salaryStr` of "1-2" this gives "1-2元"; otherwise the expected salary
  // is used.
  const salary = salaryText((!positions && row.salaryStr) || row.expectationSalaryStr, '元')
  return joined(' ｜ ', positions || partsOf(row.jobName)[0] || '无', salary && `期望薪资：${salary}`)
}
