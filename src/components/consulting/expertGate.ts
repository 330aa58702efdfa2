import { orNothing, type Reply } from '@/common/http'
import { openPage } from '@/kit'
import { loginPage, showToast } from '@/session/access'

interface Gate<Data> {
  register: () => Promise<Reply>
  check: () => Promise<Reply<Data>>
  /** The expert whom an answer names is one, whatever its code. */
  names?: (data: Data) => unknown
  /** For whoever is no expert. */
  refusal: string
}

/** The way from the member's side to the expert's. Only the service's yes comes back: a failed check opens nothing. */
export async function enterAsExpert<Data>({ register, check, names, refusal }: Gate<Data>) {
  const registered = await orNothing(register())
  const checked = registered?.isOk ? await orNothing(check()) : undefined
  if (registered && ['1', '10000'].includes(registered.code)) {
    showToast('请先登录')
    return void openPage(loginPage)
  }
  if (!checked) return undefined
  const isNo = checked.code === '1'
  if (checked.isOk || (!isNo && names?.(checked.data))) return checked
  showToast(isNo ? refusal : checked.msg)
}
