import { toast } from '@/kit'
import { bareNumber, type NumberKind } from './validators'

type Field = HTMLInputElement | HTMLTextAreaElement

/** Of a field that asks for a number. It has no `maxlength`, which would cut what is pasted in groups. */
const numberKind = (field: Field) => Object.keys(bareNumber).find(kind => kind === field.dataset.kind) as NumberKind
const whole: Partial<Record<NumberKind, RegExp>> = { phone: /^1\d{10}$/, idCard: /^.{18}$/ }

/** What a field has no room for is dropped by the browser without a word. */
function watchRoom(event: InputEvent) {
  const field = event.target as Field
  const text = event.data?.trimEnd().replaceAll('\r\n', '\n')
  if (!text || event.isComposing) return
  const kept = field.value.length - (field.selectionEnd! - field.selectionStart!)
  // That a single letter doesn't come is seen.
  if ([...text].length === 1) {
    if (kept === field.value.length && whole[numberKind(field)]?.test(field.value)) event.preventDefault()
    return
  }
  const excess = kept + text.length - field.maxLength
  if (field.maxLength > 0 && excess > 0) toast(`内容太长，最后${excess}个字放不下`, { ms: 4000 })
}

const tellChange = ({ target }: Event) => target!.dispatchEvent(new Event('change'))

function keepBareNumber(event: InputEvent) {
  const field = event.target as HTMLInputElement
  const bare = bareNumber[numberKind(field)]
  if (!bare || event.isComposing) return
  const number = bare(field.value)
  if (number === field.value) return
  const behind = field.value.slice(field.selectionEnd!).normalize('NFKC')
  const place = number.length - behind.replace(/[^\dXx]/g, '').length
  field.value = number
  // Safari tells of no change once a script has had the last word.
  field.addEventListener('blur', tellChange, { once: true })
  // On an iPhone this would give the focus to a field that was filled in without it.
  if (field === document.activeElement) field.setSelectionRange(place, place)
}

/** Sees to every field of the app before the page hears what was typed, pasted or filled in. */
export function watchTyping() {
  const listen = (name: string, listener: (event: InputEvent) => void) =>
    document.addEventListener(name, listener as (event: Event) => void, { capture: true })
  listen('beforeinput', watchRoom)
  listen('input', keepBareNumber)
  // What the keyboard composed has only now come to rest.
  listen('compositionend', ({ target }) => {
    if (numberKind(target as Field)) target!.dispatchEvent(new Event('input', { bubbles: true }))
  })
}
