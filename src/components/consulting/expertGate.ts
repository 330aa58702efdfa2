import { orNothing, type Reply } from '@/common/http'
import { openPage } from '@/kit'
import { loginPage, showToast } from '@/session/access'

interface Gate<Data> {
  register: () => Promise<Reply>
  check: () => Promise<Reply<Data>>
  /** For whoever is no expert. */
  refusal: string
}

/** The way from the member's side to the expert's. Only the service's yes comes back: a failed check opens nothing. */
export async function enterAsExpert<Data>({ register, check, refusal }: Gate<Data>) {
  const registered = await orNothing(register())
  if (registered && ['1', '10000'].includes(registered.code)) {
    showToast('请先登录')
    return void openPage(loginPage)
  }
  if (!registered?.isOk) return undefined
  const checked = await orNothing(check())
  if (checked && !checked.isOk) showToast(checked.code === '1' ? refusal : checked.msg)
  return checked?.isOk ? checked : undefined
}
