import { h } from 'vue'
import type { BarButton, PageRoute } from '@/kit/routes'
import IconMapPin from '~icons/ph/map-pin-fill'

const nameAndPlace: BarButton[] = [
  { text: 'Velmora', side: 'left', width: 110, size: 20, bold: true },
  { text: '重新定位', icon: () => h(IconMapPin, { style: { marginRight: '4px', color: 'var(--red)' } }), size: 14 },
]

/** Apart from the area's other pages, which no start waits for. */
export const entryTab = {
  path: '/pages/tabbar/tabbar0',
  title: '',
  buttons: nameAndPlace,
  pullDown: true,
  tab: true,
} as const satisfies PageRoute
