/**
 * A countdown's first reading in seconds, which are also those until the paper is handed in by itself; none where it
 * never is. `end` is the activity's: not a number when unknown.
 */
export type Countdown = (limit: number, now: number, end: number) => number | undefined

const wholeMinutes = (now: number, end: number) => Math.floor((end - now) / 60_000)
const wholeSeconds = (now: number, end: number) => Math.floor((end - now) / 1000)

/** The activity's end takes nothing from it. */
export const fullCountdown: Countdown = limit => limit * 60 || undefined

/** Cut by the activity's end, it runs out on a full minute of the day. Without a limit only that end counts. */
export const examCountdown: Countdown = (limit, now, end) => {
  if (isNaN(end)) return undefined
  if (!limit) return wholeSeconds(now, end)
  const minutes = wholeMinutes(now, end)
  return minutes > limit ? limit * 60 : minutes * 60 + 59 - new Date(now).getSeconds()
}

/** Cut to the whole minutes before the activity's end; in its last minute, to the seconds. */
export const cutCountdown: Countdown = (limit, now, end) => {
  if (isNaN(end) || !limit) return undefined
  return Math.min(limit, wholeMinutes(now, end)) * 60 || wholeSeconds(now, end)
}

/**
 * The service takes nothing after the activity's end, so the paper sets out early enough to be there by then. A line
 * that was slow to bring it is slow to take it back.
 */
export function inTime(countdown: number | undefined, now: number, end: number, arrived: number) {
  if (countdown === undefined || isNaN(end)) return countdown
  const trip = arrived - now
  return Math.max(Math.min(countdown, wholeSeconds(now, end - 2 * trip - 5000)), 0)
}

const twoDigits = (number: number) => String(number).padStart(2, '0')
export const clockText = (seconds: number) => `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(seconds % 60)}`

export const usedText = (seconds: number) =>
  seconds < 60 ? `${seconds}秒` : `${Math.floor(seconds / 60)}分${seconds % 60}秒`

export const minutesBegun = (seconds: number, limit: number) =>
  limit ? Math.min(Math.ceil(seconds / 60), limit) : Math.floor(seconds / 60) + 1
