import type { Page, Route } from 'playwright-core'

/** The service's own answer, with its success code, but other data. */
const withData = (data: unknown) => async (route: Route) => {
  const answer: unknown = await (await route.fetch()).json().catch(() => ({}))
  const { code, msg } = Object(answer)
  await route.fulfill({ json: { code, msg, data } })
}

/** The ways in which a server goes wrong. */
const mishaps = {
  error: (route: Route) => route.fulfill({ status: 500, json: { status: 500, error: 'Internal Server Error' } }),
  html: (route: Route) => route.fulfill({ contentType: 'text/html', body: '<html><body>维护中</body></html>' }),
  null: withData(null),
  hollow: withData({}),
}
export type Mishap = keyof typeof mishaps
export const allMishaps = Object.keys(mishaps) as Mishap[]

/** Lets every call go wrong while the page of this path is on top. */
export const breakCalls = (page: Page, path: string, mishap: Mishap) =>
  page.route(
    ({ pathname }) => !/^\/(assets|static|pages)\//.test(pathname),
    async route => {
      const isCall = ['fetch', 'xhr'].includes(route.request().resourceType())
      const answer = isCall && new URL(page.url()).pathname === path ? mishaps[mishap](route) : route.continue()
      // The phone may have been put away meanwhile.
      await answer.catch(() => undefined)
    },
  )
