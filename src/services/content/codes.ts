import type { CodeOf } from '@/common/records'

/** `haveThird`: how a channel's page looks. What is text may also be the leaders, and the menu stands beside texts. */
export const ChannelLook = { rows: 1, groups: 2, text: 3, menu: 4 } as const
export type ChannelLook = CodeOf<typeof ChannelLook>
