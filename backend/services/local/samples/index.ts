/*
 * Fills a market with samples, in an order that lets later steps look up what earlier ones added.
 */
import type { Market } from '../market'
import { addMerchants } from './merchants'
import { addPosts } from './posts'
import { addResumes } from './resumes'
import { addTalks } from './talks'
import { addTraces } from './traces'

export function fillMarket(market: Market) {
  // Resumes shield merchants, and traces and talks look up posts and resumes by id, so those have
  // to exist first.
  for (const add of [addMerchants, addPosts, addResumes, addTraces, addTalks]) add(market)
}
