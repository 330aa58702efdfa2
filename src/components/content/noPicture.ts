const sign = '/static/loading/nopic.png'

/** For a picture that can't be loaded: no broken frame, but the sign for none. */
export function showNoPicture({ target }: Event) {
  const picture = target as HTMLImageElement
  if (!picture.src.endsWith(sign)) picture.src = sign
}
