/** What a person sees of the page on top. Runs in the browser, so it uses nothing from outside itself. */
export function look() {
  const body = document.querySelector<HTMLElement>('.page:not(.hidden) .page-body')
  const isInSight = (element: Element) => {
    const { top, right, bottom, left, width, height } = element.getBoundingClientRect()
    const isOnScreen = top < innerHeight && bottom > 0 && left < innerWidth - 1 && right > 1
    return width > 1 && height > 1 && isOnScreen && element.checkVisibility({ visibilityProperty: true })
  }
  const inSight = (selector: string) => [...(body?.querySelectorAll(selector) ?? [])].filter(isInSight)
  const text = body?.innerText ?? ''
  const saysLoading = (element: Element) => /^(正在)?加载中[.…]*$/.test(element.textContent?.trim() ?? '')

  return {
    path: location.pathname,
    text,
    isBlank: !text.trim() && !inSight('img, canvas, video, iframe, input, textarea').length,
    isLoading:
      inSight('.skeleton, .van-skeleton, .van-loading, [aria-busy=true]').length > 0 ||
      inSight(':not(:has(*))').some(saysLoading) ||
      !!document.querySelector('.loading:not(.page *)'),
    isEmpty: inSight('.empty').length > 0,
    /** A page with nothing of its own may be asking something. */
    isAsking: !!document.querySelector('dialog[open]'),
    sideways: body ? body.scrollWidth - body.clientWidth : 0,
    brokenPictures: (inSight('img[src]') as HTMLImageElement[])
      .filter(({ complete, naturalWidth }) => complete && !naturalWidth)
      .map(({ src }) => src.slice(0, 100)),
  }
}
export type Look = ReturnType<typeof look>
