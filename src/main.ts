import { createPinia } from 'pinia'
import { createApp } from 'vue'
import './app.css'
import App from './App.vue'
import { entryTab } from './areas/home/entryTab'
import HomeTab from './areas/home/pages/tabbar/tabbar0.vue'
import { askBannersAhead } from './areas/home/useHome'
import { CallError, tellFailure } from './common/http'
import { clientConfig } from './common/servers'
import { startPages } from './kit/pages'
import { declarePages } from './kit/sources'
import { fingerprintLock, launch, settle } from './launch'

const app = createApp(App).use(createPinia())
Object.assign(app.config.globalProperties, { $qv_md_key: clientConfig.qv_md_key, lock: false })

// A failed call ends what a tap began, and is told if nobody has done so. Anything else is a mistake of our own.
app.config.errorHandler = reason => (reason instanceof CallError ? tellFailure(reason) : console.error(reason))
addEventListener('unhandledrejection', event => {
  if (!(event.reason instanceof CallError)) return
  event.preventDefault()
  tellFailure(event.reason)
})

// WebKit answers every later import with the failure of what was fetched ahead. Another request, even one that fails too,
// makes it forget that.
addEventListener(
  'error',
  ({ target }) => {
    if (target instanceof HTMLLinkElement && target.rel === 'modulepreload') fetch(target.href).catch(() => {})
  },
  { capture: true },
)

// Without a listener for touches, an iPhone shows no button as pressed.
document.body.addEventListener('touchstart', () => {}, { passive: true })

/** Ends the present task. A slow phone then answers a finger between the steps of the start instead of after them all. */
const nextTask = () => new Promise(resolve => setTimeout(resolve))

declarePages([{ route: entryTab, load: async () => (await nextTask(), { default: HomeTab }) }], async () => {
  const { areas, views, watchTyping } = await import('./areas')
  watchTyping()
  return Object.values(areas).flatMap(routes => routes.map(route => ({ route, load: views[route.path] })))
})

async function start() {
  await nextTask()
  await launch()
  if (['/', entryTab.path].includes(location.pathname)) askBannersAhead()
  await nextTask()
  app.mount('#app')
  await nextTask()
  await startPages(fingerprintLock)
  document.getElementById('start')?.remove()
  // The first pictures have the network to themselves.
  setTimeout(settle, 1000)
}
void start()
