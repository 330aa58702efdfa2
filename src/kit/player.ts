import { onScopeDispose, ref } from 'vue'
import { toast } from './feedback'
import { onHide } from './moments'

/** A page's one player of recordings. It falls silent when the page goes or is covered. */
export function usePlayer() {
  /** The key of what is playing. */
  const playing = ref<string>()
  let sound: HTMLAudioElement | undefined

  function stop() {
    sound?.pause()
    sound = playing.value = undefined
  }

  /** Always from the beginning. */
  function play(address: string, key = address) {
    stop()
    const started = (sound = new Audio(address))
    const fail = () => {
      if (sound !== started) return
      stop()
      toast('语音播放失败')
    }
    started.onended = stop
    started.onerror = fail
    started.play().catch(fail)
    playing.value = key
  }

  onHide(stop)
  onScopeDispose(stop)
  return { playing, play, stop }
}
