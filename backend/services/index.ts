import { sso } from './sso'

export const services = [sso]
