/** The record that a text holds, as records travel between pages and in messages; nothing where it holds none. */
export function recordIn<Content extends object>(text: unknown): Content | undefined {
  let value = text
  try {
    if (typeof text === 'string') value = JSON.parse(text)
  } catch {
    return undefined
  }
  return value && typeof value === 'object' ? (value as Content) : undefined
}
