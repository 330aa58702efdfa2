/*
 * Joins the union services into one under their path prefixes; joining, transfers and applications
 * share the same prefix, so their own paths must not collide.
 */
import { service } from '../../service'
import type { Town } from '../../town'
import { applications } from './applications'
import { joining } from './joining'
import { letters } from './letters'
import { proposals } from './proposals'
import { setup } from './setup'
import { transfers } from './transfers'

const laborun = '/passLaborweb/api/laborun'

export const union = (town: Town) =>
  service()
    .route(laborun, joining(town))
    .route(laborun, transfers(town))
    .route(laborun, applications(town))
    .route(`${laborun}/tbCloudPrimaryApply`, setup(town))
    .route(`${laborun}/tbCloudLetterBox`, letters(town))
    .route('/api/proposal', proposals(town))
