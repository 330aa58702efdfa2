import { accepted, networkText } from '@/common/http'
import { storage, toast } from '@/kit'
import { changeAvatar } from '@/services/sso'
import { awardPoints } from '@/session/points'
import { useUser } from '@/store/user'

/** Gives the account a new picture; false when the service has refused it, and said why. */
export const saveAvatar = (picture: Blob) =>
  accepted(changeAvatar(picture), { failure: networkText }).then(
    avatar => {
      storage.set('avatar', avatar)
      useUser().avatarurl = avatar
      toast('上传成功', { success: true })
      void awardPoints('DLYC00002')
      return true
    },
    () => false,
  )
