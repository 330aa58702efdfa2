/*
 * Opens the records and the two kinds of claim from the medical home. Each way in runs inside
 * `asMember`, which hands it the member's ID number, and asks the service before it chooses a
 * page. Both claims share the fetching and the choosing of a period, and stop quietly when either
 * yields nothing.
 */
import { accepted, orNothing, type CallTexts } from '@/common/http'
import { isGiven } from '@/common/texts'
import { openChoice } from '@/components/form/choose'
import { during, openLayer, openPage, toast } from '@/kit'
import { queryChronicRecord, queryFirstRecords, queryHospitalClaim, queryPeriods } from '@/services/medical'
import { asMember } from './gate'

/** A refusal in the service's own words, for as long as it takes to read them. */
export const servicesWords: CallTexts = { refusal: ({ msg }) => msg || '暂无信息反馈!', ms: 4000 }

/** The period that a page's query names. */
export const periodIn = (text?: string) => (isGiven(text) ? text : null)

export const openRecords = () =>
  asMember(async cardNo => {
    const reply = await orNothing(queryFirstRecords())
    const records = reply?.data?.content
    // A missing list counts as a failed query, while an empty one is an answer of its own and
    // shows the service's message in a layer.
    if (!records) return toast('查询失败，请稍后重试!', { ms: 2500 })
    if (records.length) return openPage('/pages/dabing/record/record', { id: cardNo })
    return openLayer(() => import('./NoRecords.vue'), { text: reply.msg })
  })

/**
 * The periods come as one text parted by commas. Any other reply gives undefined, at which both
 * callers stop.
 */
async function fetchPeriods(loading?: string) {
  const reply = await orNothing(queryPeriods(loading))
  return reply?.isOk && typeof reply.data === 'string' ? reply.data.split(',') : undefined
}

/**
 * The numbers from 1 serve only as option values; what is returned is the text of the period. It
 * stays undefined if nothing is chosen.
 */
async function choosePeriod(periods: string[]) {
  const options = periods.map((text, index) => ({ text, value: String(index + 1) }))
  let chosen: string | undefined
  const row = { label: '请选择期数', kind: 'levels', confirmText: '确定', options } as const
  await openChoice(row, '', (_, path) => (chosen = path?.[0]?.text))
  return chosen
}

export const openHospitalClaim = () =>
  asMember(async SFZH => {
    const periods = await fetchPeriods()
    if (!periods) return
    // A single period needs no choice, and the page opens without `qici` and without the query
    // below.
    if (periods.length === 1) return openPage('/pages/dabing/form/form', { SFZH })
    const qici = await choosePeriod(periods)
    if (qici === undefined) return
    await accepted(queryHospitalClaim(SFZH, qici), servicesWords)
    return openPage('/pages/dabing/form/form', { SFZH, qici })
  })

export const openChronicClaim = () =>
  asMember(async id => {
    const periods = await fetchPeriods('加载中...')
    if (!periods) return
    // Null means that there was only one period, undefined that none was chosen, so only undefined
    // ends the claim below. `reverse` offers the last period first.
    const bcqc = periods.length > 1 ? await choosePeriod(periods.reverse()) : null
    if (bcqc === undefined) return
    await during(undefined, accepted(queryChronicRecord(id, bcqc), servicesWords))
    return openPage('/pages/dabing/mxb_sq/mxb_sq', { id, bcqc })
  })
