export * from './benefits/activities'
export * from './benefits/cardbag'
export * from './benefits/merchant'
export * from './benefits/news'
