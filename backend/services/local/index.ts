/*
 * Builds one `Market` for the town, fills it with samples and mounts the routes of every part
 * under the same path. The parts share that `Market`, so what one of them stores is visible to the
 * others at once.
 */
import { service } from '../../service'
import type { Town } from '../../town'
import { complaints } from './complaints'
import { finding } from './finding'
import { lists } from './lists'
import { Market } from './market'
import { marks } from './marks'
import { notices } from './notices'
import { publishing } from './publishing'
import { resumes } from './resumes'
import { fillMarket } from './samples'
import { talents } from './talents'
import { talks } from './talks'
import { users } from './users'

/** Life services, requests, jobs and resumes. */
export function local(town: Town) {
  const market = new Market(town)
  fillMarket(market)
  const api = service()
  for (const part of [lists, notices, users, publishing, finding, marks, complaints, resumes, talents, talks])
    api.route('/api/convenient', part(market))
  return api
}
