import type { Numeric } from '@/common/records'
import { openPage } from '@/kit'
import { Friendship, Sex, type Candidate, type Someone } from '@/services/dating'
import { ownId } from '@/services/whoIsHere'

export { displayName } from '@/common/mappers'

export const avatarOf = ({ headImg, sex }: Pick<Someone, 'headImg' | 'sex'>) =>
  headImg || (Number(sex) === Sex.male ? '/static/hlimg/boy.png' : '/static/hlimg/girl.png')

/** Age, height and home in one line, as far as they are known. */
export function factsOf(person: Omit<Candidate, 'makingFriendsStatus'>) {
  const home = (person.liveCity ?? person.live_city ?? '') + (person.liveArea ?? person.live_area ?? '')
  return [person.age && `${person.age}岁`, person.height && `${person.height}cm`, home].filter(Boolean).join(' ')
}

/** What all paged lists of the area say: `<PagedList v-bind="listLook">`. */
export const listLook = {
  footer: { more: '上拉显示更多', loading: '正在加载...', noMore: '没有更多数据了' },
  picture: '/static/hlimg/tuzi.png',
}

export const sexText = (sex?: Numeric | null) => (Number(sex) === Sex.male ? '男' : '女')

/** In lists, who is matched still counts as single. */
export const maritalBadge = (person: Pick<Candidate, 'makingFriendsStatus'>) =>
  Number(person.makingFriendsStatus) === Friendship.married ? '已婚' : '单身'

export const openChat = (userId: string, useravatar: string, nickname: string, sex?: Numeric | null) =>
  openPage('/pages/hunlian/im/im', {
    userid: userId,
    useravatar,
    nickname,
    sex: sex ?? '',
    tid: userId,
    fid: ownId(''),
  })

export const openReport = (userid: string) => openPage('/pages/hunlian/jubao/jubao', { userid })
