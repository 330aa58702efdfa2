import { h, provide, render, watchEffect, type Component } from 'vue'
import { during, toast } from './feedback'
import { askedHere, holdBack, pageKey, whose } from './page'

/**
 * Lays a component over the page until it emits `done`, and resolves with what it gave. Going back closes it without a
 * result, and so does whoever leaves the page.
 */
export async function openLayer<Result>(
  load: () => Promise<{ default: Component }>,
  props: object = {},
): Promise<Result | undefined> {
  const page = whose()!
  const module = await during(
    undefined,
    load().catch(() => undefined),
  )
  if (!page.isOnTop()) return undefined
  if (!module) {
    toast('网络开小差了，请检查您的网络状态！')
    return undefined
  }
  const opener = document.activeElement as HTMLElement | null
  const end = new Promise<Result | undefined>(resolve => {
    const host = document.createElement('div')
    const close = (result?: Result) => {
      release()
      render(null, host)
      host.remove()
      opener?.focus({ preventScroll: true })
      resolve(result)
    }
    const release = holdBack(() => close(), page)
    document.getElementById('app')!.append(host)
    const setup = () => {
      provide(pageKey, page)
      watchEffect(() => (host.hidden = !page.isOnTop()))
      return () => h(module.default, { ...props, onDone: close })
    }
    render(h({ setup }), host)
  })
  return askedHere(end)
}

/** Scans a QR code with the camera, or reads one from a picture of the album. */
export const scanCode = () => openLayer<string>(() => import('./CodeScanner.vue'))

/** Shows pictures over the whole screen, beginning with one of them. `onHold` hears of a long press on one. */
export const showPictures = (pictures: string[], index = 0, onHold?: (picture: string) => unknown) =>
  openLayer<void>(() => import('./PictureViewer.vue'), { pictures, index, onHold })

/** Offers a few ways to go on; resolves with the index of the chosen one. */
export const chooseAction = (texts: string[]) => openLayer<number>(() => import('./ActionSheet.vue'), { texts })
