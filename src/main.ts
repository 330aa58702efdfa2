import { createPinia } from 'pinia'
import { createApp } from 'vue'
import './app.css'
import App from './App.vue'
import { pages } from './areas/home/pages'
import HomeTab from './areas/home/pages/tabbar/tabbar0.vue'
import { declarePages, startPages } from './kit/pages'
import { launch, settleIn } from './launch'

const app = createApp(App).use(createPinia())

/** In a task of its own, so that the phone can answer a finger between the frame and what fills it. */
const homeTab = () => new Promise<{ default: typeof HomeTab }>(resolve => setTimeout(resolve, 0, { default: HomeTab }))

declarePages([{ route: pages[0]!, load: homeTab }], async () => {
  const { areas, views } = await import('./areas')
  return Object.values(areas).flatMap(routes => routes.map(route => ({ route, load: views[route.path] })))
})
launch()
setTimeout(async () => {
  await startPages()
  app.mount('#app')
  document.getElementById('start')?.remove()
  settleIn()
})
