import { askedHere } from './page'

/** Enough for speech, and a minute stays a quarter of a megabyte. */
const sampleRate = 16_000
const kilobits = 32

export interface Recording {
  /** Ends it, and gives what was said as MP3: what a browser records by itself, other phones may not play. */
  finish: () => Promise<File>
  drop: () => void
}

const refusals: Record<string, string> = {
  NotAllowedError: '没有麦克风权限，请在浏览器的设置中允许使用麦克风',
  NotFoundError: '没有找到麦克风',
  NotReadableError: '麦克风正被其他应用使用',
}

async function asMp3(sound: Blob) {
  const { Mp3Encoder } = await import('@breezystack/lamejs')
  const decoded = await new OfflineAudioContext(1, 1, sampleRate).decodeAudioData(await sound.arrayBuffer())
  const samples = decoded.getChannelData(0)
  const encoder = new Mp3Encoder(1, sampleRate, kilobits)
  const parts: Uint8Array[] = []
  for (let from = 0; from < samples.length; from += sampleRate / 2) {
    const levels = samples.subarray(from, from + sampleRate / 2)
    parts.push(encoder.encodeBuffer(Int16Array.from(levels, level => Math.max(-1, Math.min(1, level)) * 0x7fff)))
    // The page must answer taps meanwhile.
    await new Promise(resolve => setTimeout(resolve))
  }
  return new File([...parts, encoder.flush()] as BlobPart[], 'voice.mp3', { type: 'audio/mpeg' })
}

/** Starts to record, or gives the reason why not in words for the user. */
export async function startRecording(): Promise<Recording | string> {
  // Browsers offer the microphone to this machine's own pages and to secure addresses only.
  if (!navigator.mediaDevices || !globalThis.MediaRecorder) return '当前浏览器不支持录音'
  let stream: MediaStream
  try {
    stream = await askedHere(navigator.mediaDevices.getUserMedia({ audio: true }))
  } catch (reason) {
    return refusals[(reason as Error).name] ?? '无法使用麦克风'
  }
  const recorder = new MediaRecorder(stream)
  const chunks: Blob[] = []
  recorder.ondataavailable = ({ data }) => chunks.push(data)
  const stopped = new Promise(resolve => (recorder.onstop = resolve))
  recorder.start()
  const drop = () => {
    if (recorder.state !== 'inactive') recorder.stop()
    for (const track of stream.getTracks()) track.stop()
  }
  return {
    drop,
    finish() {
      drop()
      return askedHere(stopped.then(() => asMp3(new Blob(chunks))))
    },
  }
}
