import { accepted, orNothing } from '@/common/http'
import { uploadPortrait } from '@/components/consulting/expert/profile'
import { ask, onShow, toast, usePage } from '@/kit'
import { careService } from '@/services/care/consultations'
import { checkDoctorPhoto } from '@/services/care/counsellor'

const saying = (text: string) => ({ refusal: text, failure: text, ms: 4000 })

/** Each time the home is shown: a counsellor without a picture is asked for one. Giving it and declining both close the home. */
export function usePortraitCheck() {
  const page = usePage()

  onShow(async () => {
    const check = await orNothing(checkDoctorPhoto())
    // Each coming back asks anew.
    if (check?.code !== '1' || !page.isOnTop()) return
    if (!(await ask({ title: '提示', text: check.msg, confirmText: '去完善' }))) return page.back()

    const headImg = await uploadPortrait(careService, { crop: { output: 200 }, texts: saying('上传失败') })
    if (!headImg) return
    await accepted(careService.modifyExpert({ headImg, operator: careService.expertId() }), saying('头像上传失败'))
    toast('头像上传成功！', { success: true })
    await page.leave()
  })
}
