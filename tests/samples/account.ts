import type { Samples } from '.'

export const samples: Samples = {}
