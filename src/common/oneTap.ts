interface Start {
  key?: string
  success?: () => unknown
  fail?: () => unknown
  /** Milliseconds until the key frees itself. */
  time?: number
}

/** Holds a key while something runs, so that a second tap does nothing. Pages that name the same key share it. */
export const $fd = {
  keyList: {} as Record<string, boolean>,
  start({ key = '', success, fail, time }: Start) {
    if ($fd.keyList[key]) return fail?.()
    $fd.lockKey(key)
    if (time) setTimeout(() => $fd.stop(key), time)
    return success?.()
  },
  /** Holds the key until the run has ended, whatever comes of it. */
  async hold(key: string, run: () => Promise<unknown>) {
    if ($fd.keyList[key]) return
    $fd.lockKey(key)
    await run().finally(() => $fd.stop(key))
  },
  stop(key: string) {
    $fd.keyList[key] = false
  },
  lockKey(key: string) {
    $fd.keyList[key] = true
  },
}
