/*
 * Scans a code and acts on its ending: one kind confirms an arrival, another looks up a card and
 * opens its page, the rest get a toast.
 */
import { answered, orNothing } from '@/common/http'
import { ask, openPage, scanCode, toast } from '@/kit'
import { Attendance, editTbHealthPer } from '@/services/health'
import { queryCardByCode } from '@/services/membership'
import { showToast } from '@/session/access'

/** The last four characters of a code tell what it is. */
export async function scan() {
  const text = await scanCode()
  // A text of four characters or fewer gets an empty kind and so counts as unrecognised.
  if (text === undefined) return
  const kind = text.length > 4 ? text.slice(-4) : ''
  if (kind === 'jkyz') {
    // The ending is cut off before sending: 'A17jkyz' goes out as 'A17'.
    if (!(await ask({ text: '确认到场吗？', confirmText: '确认' }))) return
    showToast((await answered(editTbHealthPer(text.slice(0, -4), Attendance.arrived))).msg)
  } else if (kind === 'vexo') {
    // Here the whole text is sent, ending included.
    const answer = await orNothing(queryCardByCode(text))
    // A success without a member name is told like a missing answer.
    if (!answer || (answer.isOk && !answer.data?.memName)) toast('网络错误！请重试')
    else if (answer.isOk) void openPage('/pages/user/fk_msg/fk_msg', { msg: answer.data })
    else showToast(answer.msg)
  } else showToast('无法识别的二维码')
}
