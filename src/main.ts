import { createPinia } from 'pinia'
import { createApp } from 'vue'
import './app.css'
import App from './App.vue'
import { pages } from './areas/home/pages'
import HomeTab from './areas/home/pages/tabbar/tabbar0.vue'
import { declarePages, startPages } from './kit/pages'
import { launch, settleIn } from './launch'

const app = createApp(App).use(createPinia())

declarePages([{ route: pages[0]!, load: () => Promise.resolve({ default: HomeTab }) }], async () => {
  const { areas, views } = await import('./areas')
  return Object.values(areas).flatMap(routes => routes.map(route => ({ route, load: views[route.path] })))
})
launch()
void startPages().then(() => {
  app.mount('#app')
  document.getElementById('start')?.remove()
  settleIn()
})
