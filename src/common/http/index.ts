export * from './answers'
export * from './clients'
