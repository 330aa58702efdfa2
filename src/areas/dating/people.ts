import type { Candidate, Someone } from '@/services/dating'

export { displayName } from '@/common/mappers'

export const avatarOf = ({ headImg, sex }: Pick<Someone, 'headImg' | 'sex'>) =>
  headImg || (Number(sex) === 1 ? '/static/hlimg/boy.png' : '/static/hlimg/girl.png')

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
