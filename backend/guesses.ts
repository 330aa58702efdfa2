const freeTries = 5
const firstWait = 60_000
const longestWait = 30 * 60_000

/** Wrong passwords by phone number, known or not: after five, each further try waits twice as long as the last. */
export class Guesses {
  private readonly wrong = new Map<string, { count: number; time: number }>()

  /** The milliseconds until the number may try again. */
  waitOf(phone: string) {
    const { count = 0, time = 0 } = this.wrong.get(phone) ?? {}
    if (count < freeTries) return 0
    const wait = Math.min(firstWait * 2 ** (count - freeTries), longestWait)
    return Math.max(time + wait - Date.now(), 0)
  }

  count(phone: string) {
    this.wrong.set(phone, { count: (this.wrong.get(phone)?.count ?? 0) + 1, time: Date.now() })
  }

  forget(phone: string) {
    this.wrong.delete(phone)
  }
}
