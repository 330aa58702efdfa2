import { recordOf, rowsOf, wordless } from '@/common/http'
import { isSame } from '@/common/texts'
import { ChannelLook, queryChannel, queryChannels, type ContentChannel } from '@/services/content'

/** Channels that have entries of their own on the home tab. */
const elsewhere = ['资料中心', '工会动态']
const elsewhereBelow = ['创新工作室', '劳模风采', 'Quenlo工匠', '宣传教育', '书画展', '好网民']

const without = (names: string[], channels: ContentChannel[] | null) =>
  (channels ?? []).filter(({ name }) => !names.includes(name))

export async function loadNewsChannels() {
  const { rows } = await rowsOf(queryChannels(), wordless)
  return without(elsewhere, rows).map(channel => ({
    ...channel,
    channelChild: without(elsewhereBelow, channel.channelChild),
  }))
}

/** The federation's own channel is empty: it shows the news of another one, whatever that one looks like. */
const federation = 3130
const federationNews = 2744

export async function loadChannel(id: number) {
  const channel = await recordOf(queryChannel(isSame(id, federation) ? federationNews : id), wordless)
  return isSame(id, federation) ? { ...channel, haveThird: ChannelLook.rows } : channel
}
