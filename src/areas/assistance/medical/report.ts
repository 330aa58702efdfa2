import { dataOf, orNothing } from '@/common/http'
import { during, openFile } from '@/kit'
import { deleteReport, makeReport } from '@/services/medical'

/** Has the report of a compensation made, and shows it. The service keeps its copy only until the phone has its own. */
export async function openReport(id: string) {
  const made = orNothing(dataOf(makeReport(id))).then(address => (typeof address === 'string' ? address : undefined))
  const hasOpened = await during('下载中...', openFile(made))
  const address = await made
  if (address && hasOpened) setTimeout(() => orNothing(deleteReport(address.split('/').at(-1)!)), 5000)
}
