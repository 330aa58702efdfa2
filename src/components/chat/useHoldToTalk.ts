/*
 * Runs one recording per hold: `press` starts it, `move` arms or disarms cancelling, and release,
 * hiding, disposal or the time limit all finish in `end`. `hold` is set from the first touch,
 * `running` only once the microphone records, so either can outlast a step of the other.
 */
import { computed, onScopeDispose, ref } from 'vue'
import { onHide, toast, vibrate } from '@/kit'
import { startRecording, type Recording } from '@/kit/recorder'

const longest = 60
/** Pixels up or down from where the finger began. */
const cancelDistance = 80

/** Records while a button is held. `onRecorded` gets the sound while it is still being encoded. */
export function useHoldToTalk(onRecorded: (sound: Promise<File>, seconds: number) => void) {
  const hold = ref<{ startY: number; isCancelling: boolean }>()
  const seconds = ref(0)
  let running: { recording: Recording; since: number; clock: ReturnType<typeof setInterval> } | undefined

  const elapsed = () => (running ? Math.min(longest, Math.floor((Date.now() - running.since) / 1000)) : 0)

  async function press(startY = 0) {
    if (hold.value) return
    hold.value = { startY, isCancelling: false }
    seconds.value = 0
    // Read back from the ref, since that yields the reactive proxy; comparing it later also tells
    // this hold from a newer one.
    const own = hold.value
    const recording = await startRecording()
    // The finger may have left while the browser asked for the microphone.
    const isHeld = hold.value === own
    if (typeof recording === 'string') {
      if (isHeld) hold.value = undefined
      return toast(recording, { ms: 4000 })
    }
    if (!isHeld) return recording.drop()
    running = { recording, since: Date.now(), clock: setInterval(tick, 200) }
    vibrate()
  }

  function tick() {
    seconds.value = elapsed()
    // `elapsed` is capped at `longest`, so a late tick still meets this equality.
    if (seconds.value === longest) end(false)
  }

  function move(y: number) {
    if (hold.value) hold.value.isCancelling = Math.abs(y - hold.value.startY) >= cancelDistance
  }

  function end(isCancelled: boolean) {
    if (!hold.value) return
    // Both are read before `running` is cleared, as `elapsed` would then give 0.
    const [length, recording] = [elapsed(), running?.recording]
    clearInterval(running?.clock)
    hold.value = running = undefined
    // Whole seconds count: 0.9 s gives 0 and is dropped as too short, 1.9 s is handed on as 1.
    if (recording && length && !isCancelled) return onRecorded(recording.finish(), length)
    recording?.drop()
    toast(length ? '取消语音发送' : '说话时间太短')
  }

  const cancel = () => end(true)
  onHide(cancel)
  onScopeDispose(cancel)
  return {
    isRecording: computed(() => !!hold.value),
    isCancelling: computed(() => !!hold.value?.isCancelling),
    secondsLeft: computed(() => longest - seconds.value),
    press,
    move,
    cancel,
    release: () => end(!!hold.value?.isCancelling),
  }
}
