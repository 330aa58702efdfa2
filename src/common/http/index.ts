export * from './answers'
export * from './clients'
export { bodyOf, directBody, directFor, getTokenStorage, loginGuard } from './direct'
