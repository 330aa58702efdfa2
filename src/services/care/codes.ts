/** `type` of a self-test. Lists take 0 for all. */
export const SelfTest = { depression: 1, anxiety: 2 } as const
