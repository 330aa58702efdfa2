/** A document that is only parsed runs and loads nothing. */
export const textIn = (html?: string | null) => {
  const { body } = new DOMParser().parseFromString(html ?? '', 'text/html')
  for (const hidden of body.querySelectorAll('script, style')) hidden.remove()
  return body.textContent?.trim() ?? ''
}

/** Turns entities back into markup, and leaves markup that came unescaped as it is. */
export const unescapeHtml = (escaped?: string | null) => textIn(String(escaped ?? '').replaceAll('<', '&lt;'))
