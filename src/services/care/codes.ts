import type { CodeOf } from '@/common/records'

/** `type` of a self-test. Lists take 0 for all. */
export const SelfTest = { depression: 1, anxiety: 2 } as const
export type SelfTest = CodeOf<typeof SelfTest>
