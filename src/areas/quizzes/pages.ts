/*
 * Declares the quiz area's routes as plain data, one entry for each page path with the settings
 * that differ from page to page. Most entries have either a fixed title or a bar of 'none'; the
 * list page has neither, only its search and pull-down settings.
 */
import type { PageRoute } from '@/kit/routes'

/**
 * `as const` keeps every path as a literal type, so other code can derive a union of paths from
 * the array, while `satisfies` still checks each entry against PageRoute without widening it.
 */
export const pages = [
  { path: '/pages/answerNotes/answerNotes', title: '答题记录', search: 'tap', pullDown: true },
  { path: '/pages/answerNotes/authentication/authentication', title: '验证身份' },
  { path: '/pages/answerNotes/schoolReport/schoolReport', bar: 'none' },
  { path: '/pages/answerNotes/schoolReport/schoolReport1', bar: 'none' },
  { path: '/pages/answerNotes/dati/dati', bar: 'none' },
  { path: '/pages/answerNotes/vote/vote', bar: 'none' },
  { path: '/pages/answerNotes/submitErr/submitErr', title: '提交失败' },
  { path: '/pages/answerNotes/list/list', search: 'type', pullDown: true },
  { path: '/pages/answerNotes/submitSuccess/submitSuccess', title: '提交成功' },
  { path: '/pages/answerNotes/submitSuccess/submitSuccess1', title: '提交成功' },
  { path: '/pages/answerNotes/ceping/ceping', bar: 'none' },
  { path: '/pages/answerNotes/one_ti_huixian/one_ti_huixian', bar: 'none' },
  { path: '/pages/answerNotes/toupiao/toupiao', bar: 'none' },
  { path: '/pages/answerNotes/one_dati_article/one_dati_article', bar: 'none' },
  { path: '/pages/answerNotes/one_dati_oks/one_dati_oks', bar: 'none' },
  { path: '/pages/answerNotes/guodu/dati_y/dati_y', title: '答题必读' },
  { path: '/pages/answerNotes/guodu/toupiao_y/toupiao_y', title: '答题必读' },
  { path: '/pages/answerNotes/guodu/wenjuan_y/wenjuan_y', title: '答题必读' },
  { path: '/pages/answerNotes/guodu/ceping_y/ceping_y', title: '答题必读' },
] as const satisfies readonly PageRoute[]
