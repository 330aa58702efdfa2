import { onMounted, onUnmounted, ref, type ShallowRef } from 'vue'
import { closeCamera, openCamera } from './camera'
import { drawArea } from './drawArea'

/** Shows what the camera sees in a video element, for as long as the component stands. */
export function useCamera(video: Readonly<ShallowRef<HTMLVideoElement | null>>) {
  /** Unknown until the user has allowed or refused it. */
  const isLive = ref<boolean>()
  let facing: Parameters<typeof openCamera>[0] = 'environment'
  let stream: MediaStream | undefined
  let starts = 0

  async function start() {
    closeCamera(stream)
    const asked = ++starts
    const opened = await openCamera(facing)
    // Turned round again, or left, while the user was thinking about the permission.
    if (asked !== starts) return closeCamera(opened)
    stream = opened
    if (!opened) return (isLive.value = false)
    // Another app took it, or its cable was pulled.
    opened.getVideoTracks()[0]!.onended = () => (isLive.value = false)
    video.value!.srcObject = opened
    isLive.value = await video.value!.play().then(
      () => true,
      () => false,
    )
  }

  const flip = () => {
    facing = facing === 'user' ? 'environment' : 'user'
    return start()
  }

  /** What lies under an element of the screen, such as a frame over the video, as the text of a picture. */
  function snapshot(frame: HTMLElement) {
    const { videoWidth, videoHeight } = video.value!
    const shown = video.value!.getBoundingClientRect()
    const { left, top, width, height } = frame.getBoundingClientRect()
    // The video fills its element, and loses what is too wide or too high.
    const scale = Math.max(shown.width / videoWidth, shown.height / videoHeight)
    const x = (left - shown.left) / scale + (videoWidth - shown.width / scale) / 2
    const y = (top - shown.top) / scale + (videoHeight - shown.height / scale) / 2
    return drawArea(video.value!, [x, y, width / scale, height / scale], width / scale).toDataURL('image/jpeg', 0.9)
  }

  onMounted(start)
  onUnmounted(() => {
    starts++
    closeCamera(stream)
  })
  return { isLive, start, flip, snapshot }
}
