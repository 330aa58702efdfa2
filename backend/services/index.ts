/*
 * Collects the service factories in one list, so that they can be set up alike. `hardship`,
 * `health` and `law` show the pattern: each takes the town and returns a router.
 */
import { benefits } from './benefits'
import { care } from './care'
import { content } from './content'
import { dating } from './dating'
import { hardship } from './hardship'
import { health } from './health'
import { law } from './law'
import { lessons } from './lessons'
import { local } from './local'
import { lottery } from './lottery'
import { map } from './map'
import { medical } from './medical'
import { membership } from './membership'
import { messages } from './messages'
import { points } from './points'
import { quizzes } from './quizzes'
import { sms } from './sms'
import { sso } from './sso'
import { union } from './union'

/**
 * A new service needs an entry here as well as its import; an import alone does not put it in the
 * list.
 */
export const services = [
  benefits,
  care,
  content,
  dating,
  hardship,
  health,
  law,
  lessons,
  local,
  lottery,
  map,
  medical,
  membership,
  messages,
  points,
  quizzes,
  sms,
  sso,
  union,
]
