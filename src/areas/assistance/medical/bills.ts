import type { Numeric } from '@/common/records'
import { uploadsIn, type Picture } from '@/components/form/pictures'
import { useForm, type Check, type Form } from '@/components/form/useForm'
import { during } from '@/kit'
import { long } from './claims'

export interface Bill {
  disease: string
  hospital: string
  billTime: string
  billType: string
  /** As typed, until it is rounded. */
  billMoney: Numeric
  pictures: Picture[]
}

/** Each bill is a small form of its own, so that among a dozen the faulty one shows itself. */
export type BillForm = Form<Bill>

const amountOf = ({ billMoney }: Bill) =>
  /^\+?(\d+\.?\d*|\.\d+)$/.test(String(billMoney).trim()) ? Number(billMoney) : 0

/** Added in fen: yuan with decimals would leave a tail of digits. */
export const totalOf = (bills: Bill[]) => bills.reduce((sum, bill) => sum + Math.round(amountOf(bill) * 100), 0) / 100

/** The service takes whole yuan. True when the amount had to be rounded. */
export function roundAmount(bill: Bill) {
  const rounded = Math.round(amountOf(bill))
  if (!rounded || /^\+?[1-9]\d*$/.test(String(bill.billMoney))) return false
  bill.billMoney = rounded
  return true
}

const checks: Check<Bill>[] = [
  ['disease', ({ disease }) => disease.trim(), '病种不能为空！', long],
  ['hospital', ({ hospital }) => hospital.trim(), '医疗机构不能为空！', long],
  ['billTime', ({ billTime }) => billTime, '票据时间不能为空！', long],
  ['billType', ({ billType }) => billType, '票据类型不能为空！', long],
  ['billMoney', ({ billMoney }) => billMoney !== '', '票据金额不能为空！', long],
  ['billMoney', bill => Math.round(amountOf(bill)) > 0, '请输入正确的票据金额！', long],
  ['pictures', ({ pictures }) => pictures.length, '票据图片不能为空！', long],
]

export const newBill = (hospital?: string | null): BillForm =>
  useForm<Bill>(
    { disease: '', hospital: hospital ?? '', billTime: '', billType: '', billMoney: '', pictures: [] },
    checks,
  )

/**
 * Rounds and checks the bills in turn, once their pictures have arrived, whoever has left meanwhile. The first fault is
 * told, and ends it.
 */
export async function areComplete(bills: BillForm[]) {
  const uploads = bills.flatMap(({ values }) => uploadsIn(values))
  if (uploads.length) await during('图片上传中...', Promise.all(uploads))
  for (const bill of bills) {
    let isComplete = false
    roundAmount(bill.values)
    await bill.submit(() => (isComplete = true))
    if (!isComplete) return false
  }
  return true
}
