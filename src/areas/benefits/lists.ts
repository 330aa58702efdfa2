import { rowsOf, wordless, type Reply, type RowsData } from '@/common/http'
import { openChoice } from '@/components/form/choose'
import type { Option } from '@/components/form/rows'

/** Rows for a list that shows its failure itself. */
export const quietRows = <Row>(call: Promise<Reply<RowsData<Row> | null>>) => rowsOf(call, wordless)

export const noCoupons = '/static/puhui/no_youhui.png'
export const bagFooter = { noMore: '没有更多数据了！' }
/** What the merchants' lists show without rows. */
export const noRecords = { empty: '暂无数据呢！', picture: '/static/hlimg/tuzi.png' }

/** How the merchants' pages speak of a call that got no answer. */
export const merchantTexts = { failure: '网络错误！请重试' }

/** The filter of the write-off lists. It starts at its first option each time. */
export const chooseActivity = (options: Option[], onChoose?: (chosen: Option) => void) =>
  openChoice({ label: '筛选', kind: 'levels', options }, '', (_, path) => onChoose?.(path![0]))
