/** A countdown's first reading in seconds; none where no clock runs. `end` is the activity's: not a number when unknown. */
export type Countdown = (limit: number, now: number, end: number) => number | undefined

const wholeMinutes = (now: number, end: number) => Math.floor((end - now) / 60_000)

/** The activity's end takes nothing from it. */
export const fullCountdown: Countdown = limit => limit * 60

/** Cut by the activity's end, it runs out on a full minute of the day. */
export const examCountdown: Countdown = (limit, now, end) => {
  if (isNaN(end)) return undefined
  const minutes = wholeMinutes(now, end)
  return minutes > limit ? limit * 60 : minutes * 60 + 59 - new Date(now).getSeconds()
}

/** Cut to the whole minutes before the activity's end; in its last minute, to the seconds. */
export const cutCountdown: Countdown = (limit, now, end) => {
  if (isNaN(end)) return undefined
  return Math.min(limit, wholeMinutes(now, end)) * 60 || Math.floor((end - now) / 1000)
}

const twoDigits = (number: number) => String(number).padStart(2, '0')
export const clockText = (seconds: number) => `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(seconds % 60)}`

export const usedText = (seconds: number) =>
  seconds < 60 ? `${seconds}秒` : `${Math.floor(seconds / 60)}分${seconds % 60}秒`

export const minutesBegun = (seconds: number, limit: number) =>
  limit ? Math.min(Math.ceil(seconds / 60), limit) : Math.floor(seconds / 60) + 1
