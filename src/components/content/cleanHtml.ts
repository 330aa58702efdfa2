import createDOMPurify from 'dompurify'
import { mediaUrl } from '@/services/content'

const purify = createDOMPurify(window)

/** What tells how something is shown. All other attributes must hold an address of the web, or a phone number. */
const plainAttributes = [
  'align',
  'alt',
  'colspan',
  'controls',
  'height',
  'loading',
  'playsinline',
  'preload',
  'rowspan',
  'start',
  'width',
]

const formulaTags =
  'math merror mfrac mi mmultiscripts mn mo mover mpadded mphantom mroot mrow ms mspace msqrt mstyle msub msubsup msup mtable mtd mtext mtr munder munderover'

/** What an article needs. Colours and sizes are the app's own, so styles and classes stay out. */
const allowed = {
  ALLOWED_TAGS: [
    ...formulaTags.split(' '),
    'a',
    'audio',
    'b',
    'blockquote',
    'br',
    'caption',
    'center',
    'code',
    'dd',
    'del',
    'div',
    'dl',
    'dt',
    'em',
    'figcaption',
    'figure',
    'h1',
    'h2',
    'h3',
    'h4',
    'h5',
    'h6',
    'hr',
    'i',
    'img',
    'ins',
    'li',
    'ol',
    'p',
    'pre',
    's',
    'section',
    'small',
    'source',
    'span',
    'strike',
    'strong',
    'sub',
    'sup',
    'table',
    'tbody',
    'td',
    'tfoot',
    'th',
    'thead',
    'tr',
    'u',
    'ul',
    'video',
  ],
  ALLOWED_ATTR: [...plainAttributes, 'href', 'poster', 'src'],
  ADD_URI_SAFE_ATTR: plainAttributes,
  ALLOWED_URI_REGEXP: /^((https?:)?\/\/|tel:)/i,
  ALLOW_DATA_ATTR: false,
  ALLOW_ARIA_ATTR: false,
  ADD_FORBID_CONTENTS: ['annotation', 'button', 'select', 'textarea'],
}

/** What a browser would show in a frame or by a plug-in. */
const embedded = ':is(embed, iframe):is([src^=http], [src^="//"])'

/** Some editors write a formula twice: for the eye, and beside it for those who hear it. The latter shows well, too. */
const formulaTwin = '[aria-hidden=true]:is(:has(math) + *, :has(+ * math))'
/** A formula's drawing is sized by the letters around it. Other drawings are an editor's ornaments, or mere room. */
const drawnFormula = 'svg[width$=ex]'

/** Within a picture nothing runs, and nothing is fetched. */
function pictureOf(drawing: Element) {
  const picture = drawing.ownerDocument.createElement('img')
  picture.src = `data:image/svg+xml,${encodeURIComponent(new XMLSerializer().serializeToString(drawing))}`
  return picture
}

const hasScheme = /^[a-z][a-z\d+.-]*:|^#/i

/** For a recording or a film that the article itself can't play. It takes the room of its own that they would have. */
export function linkTo(address: string) {
  const link = document.createElement('a')
  link.href = address
  link.textContent = '打开音频或视频'
  const figure = document.createElement('figure')
  figure.append(link)
  return figure
}

/** Makes other people's HTML safe and ready to show. Its relative addresses lead to the content site. */
export function cleanHtml(html: string) {
  // A document that is only parsed runs and loads nothing.
  const { body } = new DOMParser().parseFromString(html, 'text/html')
  // A form's fields hide its own members by their names, so forms are left to the sanitiser.
  for (const name of ['src', 'href', 'poster']) {
    for (const element of body.querySelectorAll(`[${name}]:not(form)`)) {
      const address = element.getAttribute(name)!.trim()
      if (!hasScheme.test(address)) element.setAttribute(name, mediaUrl(address))
    }
  }
  for (const element of body.querySelectorAll<HTMLElement>('[style*=align]:not(form)'))
    element.setAttribute('align', element.style.textAlign)
  for (const picture of body.querySelectorAll('img')) {
    if (picture.getAttribute('src')) picture.setAttribute('loading', 'lazy')
    else picture.remove()
  }
  for (const twin of body.querySelectorAll(formulaTwin)) twin.remove()
  for (const drawing of body.querySelectorAll(drawnFormula)) drawing.replaceWith(pictureOf(drawing))
  // WebKit lets no formula scroll by itself.
  for (const formula of body.querySelectorAll('math')) {
    const frame = document.createElement('span')
    formula.replaceWith(frame)
    frame.append(formula)
  }
  for (const player of body.querySelectorAll('audio, video'))
    for (const name of ['controls', 'playsinline']) player.setAttribute(name, '')
  for (const frame of body.querySelectorAll(embedded)) frame.replaceWith(linkTo(frame.getAttribute('src')!))
  return purify.sanitize(body.innerHTML, allowed)
}
