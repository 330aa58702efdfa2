export { messages } from './messages/calls'
export { centreOf, MessageCentre } from './messages/centre'
export { body, contentOf, type ChatRules, type Draft, type Group, type SentFrame } from './messages/lines'
export { attachMessageCentre } from './messages/socket'
