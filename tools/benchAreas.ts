import type { PagePath } from '../src/kit/routes'
import type { startApp } from '../tests/app'
import { slowPhone } from './benchPhone'

/** Where the menus enter each area, and who does so if not a member. */
const doors: Record<string, [path: PagePath, as?: string]> = {
  account: ['/pages/user/login/login'],
  home: ['/pages/tabbar/tabbar1'],
  union: ['/pages/menus/gerenruhui/gerenruhui', '13800002003'],
  benefits: ['/pages/puhui/index/index'],
  assistance: ['/pages/dabing/index/index'],
  legal: ['/pages/legalService_client/index/index'],
  lawyers: ['/pages/lawyerItem/index/index', '13800002012'],
  care: ['/pages/heartCare_client/index/index'],
  quizzes: ['/pages/answerNotes/answerNotes'],
  draws: ['/pages/prize/draw/luckyDraw'],
  content: ['/pages/menus/weiguanwang/weiguanwang'],
  dating: ['/pages/hunlian/footer-tabbar/footer-tabbar'],
  local: ['/pages/convenience/index'],
}

/** The code that each area's first page fetches when it is opened from a home tab at rest, and how long it takes to draw. */
export async function measureAreas(app: Awaited<ReturnType<typeof startApp>>) {
  const rows = []
  for (const [area, [path, as = '13800002046']] of Object.entries(doors)) {
    const { page, context } = await slowPhone(app, as)
    await page.goto(app.url)
    await page.waitForTimeout(4000)
    const figures = await page.evaluate(async path => {
      performance.clearResourceTimings()
      const from = performance.now()
      history.pushState({ key: 'door', depth: 1, path, query: {} }, '', path)
      dispatchEvent(new PopStateEvent('popstate'))
      do await new Promise(requestAnimationFrame)
      while (!document.querySelector('.page ~ .page:not(.hidden) .page-body > *'))
      const took = performance.now() - from
      const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
      const code = files.filter(({ name }) => name.includes('/assets/'))
      return { took, files: code.length, bytes: code.reduce((sum, file) => sum + file.transferSize, 0) }
    }, path)
    rows.push({ area, ...figures })
    await context.close()
  }
  return rows
}
