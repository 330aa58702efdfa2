export * from './client'
export * from './operations'
export type * from './records'
export type * from './resumeRecords'
