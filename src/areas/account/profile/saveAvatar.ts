import { answered, CallError, dataOf, networkText } from '@/common/http'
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

/** Gives the account a new picture; false when the service has refused it, and said why. */
export const saveAvatar = (picture: Blob) =>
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
