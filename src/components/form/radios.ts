const steps: Record<string, number> = { ArrowUp: -1, ArrowLeft: -1, ArrowDown: 1, ArrowRight: 1 }

/** For a group of buttons with the role of radio buttons: the arrow keys lead from one to the next, and round. */
export function stepAmongRadios(event: KeyboardEvent) {
  const radios = [...(event.currentTarget as HTMLElement).querySelectorAll<HTMLElement>('[role=radio]')]
  const place = radios.indexOf(event.target as HTMLElement)
  const step = steps[event.key]
  if (!step || place < 0) return
  event.preventDefault()
  radios[(place + step + radios.length) % radios.length]!.focus()
}
