import { ask, toast } from './feedback'
import { askedHere, topPage } from './page'

export const isAndroid = () => navigator.userAgent.includes('Android')

/** A short buzz, on the phones whose browser can. */
export function vibrate(ms = 15) {
  // Before the first tap the browser refuses, and complains.
  if (navigator.userActivation?.hasBeenActive !== false) navigator.vibrate?.(ms)
}

/** The older way, which also works where the address is not a secure one. */
function copyBySelection(text: string) {
  const focused = document.activeElement as HTMLElement | null
  const field = Object.assign(document.createElement('textarea'), { value: text, readOnly: true })
  field.style.cssText = 'position: fixed; top: 0; opacity: 0'
  // Nothing outside an open dialog can be selected.
  const host = document.querySelector('dialog[open]') ?? document.body
  host.append(field)
  field.select()
  const isCopied = document.execCommand('copy')
  field.remove()
  focused?.focus({ preventScroll: true })
  return isCopied
}

/**
 * Call it in the tap itself, before anything is awaited. Says `done` unless that is empty. Where it fails, the text stands
 * there with a button to copy it, and the answer waits for that.
 */
export async function copyText(text: string, done = '复制成功'): Promise<boolean> {
  let isCopied = true
  try {
    await askedHere(navigator.clipboard.writeText(text))
  } catch {
    isCopied = copyBySelection(text)
  }
  // A new tap may do what this one could not.
  if (!isCopied)
    return (await ask({ title: '没有复制成功，请长按文字复制', text, confirmText: '复制' })) && copyText(text, done)
  if (done) toast(done)
  return true
}

const follow = (href: string) => Object.assign(document.createElement('a'), { href }).click()

/** Hands a number to the phone's dialler; of several in one text, the first. */
export function callPhone(number?: string | number | null) {
  const [first = ''] = String(number ?? '').match(/\+?\d[\d\s()（）-]*/) ?? []
  const digits = first.replace(/[^\d+]/g, '')
  if (digits) follow(`tel:${digits}`)
  else toast('暂无联系电话')
}

/** False when the browser holds the window back, as it does some time after the last tap. */
function openWindow(address: string) {
  const opened = window.open(address, '_blank')
  if (opened) opened.opener = null
  return !!opened
}

/** Opens a page of the web in the phone's browser. Any other kind of address is refused. */
export async function openLink(address?: string | null) {
  const link = address?.trim() ?? ''
  if (!/^https?:\/\//i.test(link)) return toast('这个地址打不开')
  if (!openWindow(link) && (await ask({ text: '即将在浏览器中打开页面', confirmText: '打开' }))) openWindow(link)
}

const isAppLink = (link: string) =>
  /^[a-z][a-z\d+.-]*:/i.test(link) && !/^(javascript|vbscript|data|blob|file|about|https?):/i.test(link)

/** A browser doesn't tell which apps there are: one has opened if this page loses the screen soon after. */
function reachesApp(link: string) {
  const hasOpened = new Promise<boolean>(resolve => {
    const listening = new AbortController()
    const end = (hasLeft: boolean) => {
      listening.abort()
      resolve(hasLeft)
    }
    addEventListener('blur', () => end(true), { signal: listening.signal })
    document.addEventListener('visibilitychange', () => end(true), { signal: listening.signal })
    setTimeout(() => end(false), 2000)
    follow(link)
  })
  return askedHere(hasOpened)
}

/** Opens another app by its deep link, or, where none answers, the page of the web that is given for that case. */
export async function openApp(deepLink: string, otherwise?: string): Promise<boolean> {
  const page = topPage.value
  if (isAppLink(deepLink) && (await reachesApp(deepLink))) return true
  if (otherwise && page === topPage.value) await openLink(otherwise)
  return false
}

interface Destination {
  latitude?: number | string | null
  longitude?: number | string | null
  name?: string
  address?: string
}

/** Shows a place in the phone's map; one without coordinates is searched for by its address. */
export async function openMap({ latitude, longitude, name = '', address = '' }: Destination) {
  const point = Number(latitude) && Number(longitude) ? `${Number(latitude)},${Number(longitude)}` : ''
  if (!point && !address) return toast('暂无位置信息')
  const page = topPage.value
  const label = encodeURIComponent(point ? name || address : address)
  const mapsLink = point ? `maps://?ll=${point}&q=${label}` : `maps://?q=${label}`
  const geoLink = point ? `geo:${point}?q=${point}(${label})` : `geo:0,0?q=${label}`
  if (await openApp(/iPhone|iPad|Macintosh/.test(navigator.userAgent) ? mapsLink : geoLink)) return
  if (page !== topPage.value) return
  const text = [name, address].filter(Boolean).join('\n') || point
  if (await ask({ title: '没有找到地图应用', text, confirmText: '复制地址' })) await copyText(address || text)
}
