import { defineEvent } from '@/kit'
import type { Candidate, DatingActivity } from '@/services/dating'

/** `dict_key` of the sources that ask for more: an activity with one of its applicants, or perhaps a contact. */
export const atActivity = '2'
export const online = '3'

const source = (dict_key: string, text: string, id: string) => ({
  id,
  t_diction_type_id: 'c56446a1-d07e-4e8d-bca1-51b8495e4aa6',
  dict_key,
  dict_value: text,
  dict_desc: text,
  parent_key: '',
  sort: 1,
})

/** Where a couple has met, as the service's dictionary has it. */
export type MatchSource = ReturnType<typeof source>
export const matchSources = [
  source('1', '其他', '8d462c7a-1819-474f-a060-ddd264865f9c'),
  source(atActivity, '工会活动', 'aafafdbc-c047-484e-927f-db479320b985'),
  source(online, '线上服务', 'dbfdf17e-7d7c-4cbf-8a3b-2ee6df17919d'),
]

/** The source of a match, its activity and its partner among the applicants were chosen. */
export const qslyA = defineEvent<{ data: MatchSource & { checked: true }; types: '0' }>()
export const hdmc_1 = defineEvent<{ data: DatingActivity & { checked: true }; types: '1' }>()
export const qsdx1 = defineEvent<{ data: Candidate }>()
