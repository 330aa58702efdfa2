import type { Page } from 'playwright-core'
import { pickFiles } from './steps'

export const home = '/pages/hunlian/footer-tabbar/footer-tabbar'
export const picture = 'public/static/zxsp.jpg'

export const pick = (page: Page, name: string | RegExp, files = [picture]) => pickFiles(page, name, files)

/** The bodies of the calls to an operation, from now on. */
export function sentTo(page: Page, operation: string) {
  const bodies: Record<string, unknown>[] = []
  page.on('request', request => request.url().endsWith(operation) && bodies.push(request.postDataJSON()))
  return bodies
}
