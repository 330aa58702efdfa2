/** The user has asked the phone for less motion: what moves by itself rests. */
export const prefersStill = () => matchMedia('(prefers-reduced-motion: reduce)').matches
