export { messages } from './calls'
export { centreOf } from './centre'
export { body, contentOf, type SentFrame } from './lines'
export { attachMessageCentre } from './socket'
