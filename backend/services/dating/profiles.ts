/*
 * Serves members' profiles and the small things they may change at once: WeChat id, phone, photos
 * and wishes for a spouse. Looking at another member passes `seen`, while the other operations
 * touch only the caller's own account. Uploads merely store a picture and return its address; it
 * enters a profile through a form sent later.
 */
import type { LegacyDetail, UploadedFile } from '../../../src/services/dating'
import { Certification } from '../../../src/services/dating/codes'
import type { Call } from '../../service'
import { isMobile } from '../../town'
import { unions } from '../../unions'
import { statusOf, type Account } from './club'
import { insist, keepPicture, numberedFiles, reach, type Desk } from './operations'
import { detailOf, hobbies } from './views'

function upload(call: Call, file: File): UploadedFile {
  const fileAddr = keepPicture(call, file)
  return { fileName: file.name, fileAddr, type: file.type, fileId: call.get('town').newId() }
}

export function profiles({ club, current, legacy }: Desk) {
  /** Who has withdrawn their certification may still look at members. */
  function seen(me: Account, userId: string) {
    const other = club.accounts.get(userId)
    // `reach` refuses a viewer who isn't certified, so the withdrawn are handled before it. For
    // them `canSee` still demands that the other is listed and that no block lies between the two.
    // Any other viewer gets the answer of `reach`.
    return other && statusOf(me) === Certification.withdrawn && club.canSee(me, other) ? other : reach(club, me, userId)
  }

  // Answers with empty data for a union member, as `insist` returns nothing, and refuses everybody
  // else.
  current('user/syncUser', me => insist(club.town.members.membershipOf(me.person), '工会会员才能使用职工婚恋'))

  // Asked about another member, `userId` is theirs and `fllowUserId` the viewer's.
  current(
    'user/userDetail',
    (me, { userId = me.person.id }) => detailOf(club, me, userId === me.person.id ? me : seen(me, userId)),
    ({ fllowUserId }) => (fllowUserId ? 'fllowUserId' : 'userId'),
  )

  current('user/updateWxNo', (me, { wxNo = '' }) => {
    insist(wxNo.trim() && wxNo.length <= 40, '请填写正确的微信号')
    me.wxNo = wxNo
  })

  current('user/delUserPhoto', ({ statement }, { userPhotoId }) => {
    const index = statement.photos.findIndex(({ id }) => id === userPhotoId)
    // Only the caller's own photos are searched, so another member's photo id is not found. The
    // check also keeps -1 from `splice`, which would remove the last photo.
    insist(index >= 0, '没有找到这张照片')
    statement.photos.splice(index, 1)
  })

  current('common/dictItemList', () => ({
    HOBBIES_INTERESTS: hobbies.map(({ value, name }) => ({ id: value, dictValue: name })),
  }))

  current('upload', (_, __, call) => upload(call, call.get('files').file))
  // The files are answered in the order of their numbers, so "file10" comes after "file2".
  current('uploadMore', (_, __, call) => numberedFiles(call).map(file => upload(call, file)))

  legacy(
    '/user/userDetail',
    (me): LegacyDetail => ({
      userDetailInfo: { authentication_status: statusOf(me), phone: me.phone || me.person.phone },
      spouseStandard: me.spouseStandard ?? null,
    }),
    ['GET', 'POST'],
  )

  // Replaces the whole standard: a scope left out becomes null, and a missing or unreadable number
  // becomes 0, instead of keeping its earlier value.
  legacy('/user/addSpouse', (me, fields) => {
    me.spouseStandard = {
      age_scope: fields.ageScope ?? null,
      height_scope: fields.heightScope ?? null,
      weight_scope: fields.weightScope ?? null,
      income_scope: fields.incomeScope ?? null,
      sex: Number(fields.sex) || 0,
      education: Number(fields.education) || 0,
      marital_status: Number(fields.maritalStatus) || 0,
    }
  })

  // This number is kept beside the one the person logs in with, and the detail above prefers it.
  legacy('/user/addContactWay', (me, { type, phone = '' }) => {
    insist(type === 'phone' && isMobile(phone), '请填写正确的手机号')
    me.phone = phone
  })

  // The cover becomes part of the profile with the next reviewed form, as every picture does.
  legacy('/user/saveCoverImg', (_, __, call) => ({ cover_img: keepPicture(call, call.get('files').file) }))
  legacy('/common/uploadPictures', (_, __, call) => ({ access_img_url: keepPicture(call, call.get('files').file) }))

  // The search is trimmed, so one made only of spaces lists every union.
  legacy('/common/queryOrgLabor', (_, { str = '' }) => ({
    list: unions.filter(({ name }) => name.includes(str.trim())).map(({ code, name }) => ({ id: code, name })),
  }))
}
