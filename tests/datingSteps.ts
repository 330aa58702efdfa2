import type { Page } from 'playwright-core'
import { tap } from './steps'

export const home = '/pages/hunlian/footer-tabbar/footer-tabbar'
export const picture = 'public/static/zxsp.jpg'

export async function pick(page: Page, name: string | RegExp, files = [picture]) {
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), tap(page, name)])
  await chooser.setFiles(files)
}

/** The bodies of the calls to an operation, from now on. */
export function sentTo(page: Page, operation: string) {
  const bodies: Record<string, unknown>[] = []
  page.on('request', request => request.url().endsWith(operation) && bodies.push(request.postDataJSON()))
  return bodies
}
