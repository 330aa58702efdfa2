import type { Component } from 'vue'
import { pages as account } from './account/pages'
import { pages as assistance } from './assistance/pages'
import { pages as benefits } from './benefits/pages'
import { pages as care } from './care/pages'
import { pages as content } from './content/pages'
import { pages as dating } from './dating/pages'
import { pages as draws } from './draws/pages'
import { pages as home } from './home/pages'
import HomeTab from './home/pages/tabbar/tabbar0.vue'
import { pages as lawyers } from './lawyers/pages'
import { pages as legal } from './legal/pages'
import { pages as local } from './local/pages'
import { pages as quizzes } from './quizzes/pages'
import { pages as union } from './union/pages'

/** It comes with the pages, as the start needs no field. */
export { watchTyping } from '@/common/typing'

export const areas = {
  account,
  home,
  union,
  benefits,
  assistance,
  legal,
  lawyers,
  care,
  quizzes,
  draws,
  content,
  dating,
  local,
}

declare module '@/kit/routes' {
  interface KnownPages {
    path: (typeof areas)[keyof typeof areas][number]['path']
  }
}

const files = import.meta.glob<{ default: Component }>(['./*/pages/**/*.vue', '!**/tabbar0.vue'])
// It is part of the first code: asking for it a second way would cost the start another file.
files['./home/pages/tabbar/tabbar0.vue'] = async () => ({ default: HomeTab })

/** The code of each page, by its address: the file's path below its area. */
export const views: Record<string, () => Promise<{ default: Component }>> = Object.fromEntries(
  Object.entries(files).map(([file, load]) => [file.replace(/^\.\/\w+|\.vue$/g, ''), load]),
)
