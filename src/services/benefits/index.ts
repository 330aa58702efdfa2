export * from './activities'
export * from './cardbag'
export * from './merchant'
export * from './news'
