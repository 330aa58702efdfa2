import { answered, CallError, dataOf, networkText } from '@/common/http'
import { $fd } from '@/common/oneTap'
import { storage, toast } from '@/kit'
import { changeAvatar } from '@/services/sso'
import { awardPoints } from '@/session/points'
import { useUser } from '@/store/user'

async function upload(picture: Blob) {
  const avatar = await dataOf(changeAvatar(picture))
  // Without its address nobody can show it.
  if (!avatar) throw new CallError('refused')
  return avatar
}

const save = (picture: Blob) =>
  answered(upload(picture), { failure: networkText }).then(
    avatar => {
      storage.set('avatar', avatar)
      useUser().avatarurl = avatar
      toast('上传成功', { success: true })
      void awardPoints('DLYC00002')
      return true
    },
    () => false,
  )

/** Gives the account a new picture; false when the service has refused it, and said why. */
export async function saveAvatar(picture: Blob) {
  // From a page that was left. It might arrive after this one.
  if ($fd.keyList.saveAvatar) {
    toast('上一张图片还在上传，请稍候')
    return false
  }
  let isSaved = false
  await $fd.hold('saveAvatar', async () => (isSaved = await save(picture)))
  return isSaved
}
