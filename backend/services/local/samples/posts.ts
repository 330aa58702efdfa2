/*
 * Turns the offers, jobs and requests, written in everyday words, into stored posts with codes.
 * Each sample is first translated by the function for its kind, then given an id and an age, and
 * then added oldest first. The posts go straight into the table, so the review's word check
 * doesn't run on them and a sample states its own status.
 */
import { negotiable, PostKind, Review } from '../../../../src/services/local/codes'
import { sequenceOf } from '../catalogue'
import type { Market, Post } from '../market'
import { blankPost } from '../publishing'
import { jobs } from './jobs'
import { offers, requests, type LifeSample } from './lifeServices'
import { districtCodes, hoursAgo, personOf, picture, positionIds } from './words'

type Sample = Partial<Post> & Pick<Post, 'kind' | 'title' | 'description' | 'districts'> & { by: number }

/**
 * Missing text gives an empty list, and doubled spaces leave no empty words behind.
 */
const wordsOf = (text = '') => text.split(' ').filter(Boolean)

function lifePost(kind: Post['kind'], { pay, where, tags, photos, ...rest }: LifeSample): Sample {
  // A pay written like 120/次 gives the price 120 and the unit 次. Without a slash there is no unit:
  // the post becomes negotiable and the pay text is dropped.
  const [price, unit] = pay.split('/')
  return {
    ...rest,
    kind,
    districts: districtCodes(where),
    labels: wordsOf(tags).map(tag => sequenceOf('service_label', tag)),
    pictures: wordsOf(photos).map(picture),
    ...(unit ? { price, pricing: sequenceOf('valuation_type', unit) } : { pricing: negotiable }),
  }
}

/**
 * A pay of 面议 sets pricing and leaves salary to the 0 of blankPost, as the publishing route does.
 */
function jobPost({ pay, where, tags, seeks, school, experience, ...rest }: (typeof jobs)[number]): Sample {
  return {
    ...rest,
    kind: PostKind.job,
    districts: districtCodes(where),
    labels: wordsOf(tags).map(tag => sequenceOf('position_label', tag)),
    positions: positionIds(seeks),
    education: sequenceOf('education', school),
    years: sequenceOf('work_year', experience),
    ...(pay === '面议' ? { pricing: negotiable } : { salary: sequenceOf('salary', pay) }),
  }
}

/** Ids count within a kind: offer1, request1, job1. The kinds take turns in time, as on a real board. */
export function addPosts(market: Market) {
  // The order of the keys sets each kind's turn: offer 0, job 1, request 2.
  const byKind = {
    offer: offers.map(offer => lifePost(PostKind.offer, offer)),
    job: jobs.map(jobPost),
    request: requests.map(request => lifePost(PostKind.request, request)),
  }
  // Ages are in hours: offer1 is 2 old, job1 6, request1 10, and offer2 follows at 17.
  const dated = Object.entries(byKind).flatMap(([name, samples], turn) =>
    samples.map((sample, index) => ({ sample, id: `${name}${index + 1}`, age: 2 + index * 15 + turn * 4 })),
  )
  for (const { sample, id, age } of dated.sort((one, other) => other.age - one.age)) {
    const { by, ...fields } = sample
    const owner = personOf(market, by)
    const status = fields.status ?? Review.passed
    // Views are made up from the age, between 12 and 301: at age 2 it is 12 + 74 = 86. Waiting and
    // refused posts have none. The sample's own fields come last and override these defaults.
    market.posts.add({
      ...blankPost,
      id,
      owner,
      status,
      time: hoursAgo(age),
      contact: owner.realName || owner.nickName,
      phone: owner.phone,
      views: status === Review.waiting || status === Review.refused ? 0 : 12 + ((age * 37) % 290),
      ...fields,
    })
  }
}
