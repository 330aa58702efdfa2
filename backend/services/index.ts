import { benefits } from './benefits'
import { care } from './care'
import { health } from './health'
import { law } from './law'
import { membership } from './membership'
import { points } from './points'
import { sms } from './sms'
import { sso } from './sso'

export const services = [
  benefits,
  care,
  health,
  law,
  membership,
  points,
  sms,
  sso,
]
