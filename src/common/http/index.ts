export * from './answers'
export * from './clients'
export * from './doubt'
export { bodyOf, directBody, directFor, getTokenStorage, loginGuard, taking } from './direct'
