/** Only an installed app may hold its orientation; a browser tab refuses. */
export function holdOrientation(to: 'portrait' | 'landscape') {
  const orientation = screen.orientation as { lock?: (to: string) => Promise<void> } | undefined
  void orientation?.lock?.(`${to}-primary`).catch(() => undefined)
}
