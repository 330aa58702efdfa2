/*
 * Describes the entries of the tab bar in order, each with one icon at rest and another when
 * selected.
 */
import type { Tab } from '@/kit/PageStack.vue'
import IconGift from '~icons/ph/gift'
import IconGiftFill from '~icons/ph/gift-fill'
import IconHouse from '~icons/ph/house'
import IconHouseFill from '~icons/ph/house-fill'
import IconNews from '~icons/ph/newspaper'
import IconNewsFill from '~icons/ph/newspaper-fill'
import IconUser from '~icons/ph/user'
import IconUserFill from '~icons/ph/user-fill'

/**
 * The number in a path is not the place in this list: 'tabbar3' stands third, at index 2, as there
 * is no 'tabbar2'.
 */
export const tabs: Tab[] = [
  { path: '/pages/tabbar/tabbar0', text: '进家门', icon: IconHouse, iconSelected: IconHouseFill },
  { path: '/pages/tabbar/tabbar1', text: '家资讯', icon: IconNews, iconSelected: IconNewsFill },
  { path: '/pages/tabbar/tabbar3', text: '家普惠', icon: IconGift, iconSelected: IconGiftFill },
  { path: '/pages/tabbar/tabbar4', text: '我的家', icon: IconUser, iconSelected: IconUserFill },
]
