/*
 * Draws daily counts as a line chart on the given canvas. Each series picks one count out of every
 * day, so labels and points share the order of `days`. The chart goes back to the caller, since
 * Chart.js refuses a canvas whose last chart wasn't destroyed.
 */
import { CategoryScale, Chart, Legend, LinearScale, LineController, LineElement, PointElement, Tooltip } from 'chart.js'
import { prefersStill } from '@/kit'
import type { DayCounts } from '@/services/consulting'
import { dayLabel, type DaySeries } from './daySeries'

// Chart.js knows only registered parts: without the line controller or a scale, `new Chart`
// throws.
Chart.register(CategoryScale, Legend, LinearScale, LineController, LineElement, PointElement, Tooltip)
Chart.defaults.font.size = 11

/**
 * A missing count becomes null and leaves a gap, while 0 is drawn on the axis.
 */
export const drawDays = (canvas: HTMLCanvasElement, days: DayCounts[], series: DaySeries[]) =>
  new Chart(canvas, {
    type: 'line',
    data: {
      labels: days.map(dayLabel),
      datasets: series.map(({ name, count, colour }) => ({
        label: name,
        data: days.map(day => day[count] ?? null),
        borderColor: colour,
        backgroundColor: colour,
        borderWidth: 2,
        // Room for the points that lie on the axis.
        clip: 6,
      })),
    },
    options: {
      aspectRatio: 3 / 2,
      animation: prefersStill() ? false : { duration: 500 },
      interaction: { mode: 'index', intersect: false },
      scales: {
        x: { grid: { display: false } },
        // The same scale for every expert and every week.
        y: { min: 0, max: 800, ticks: { stepSize: 160 }, grid: { color: '#CCCCCC' } },
      },
      plugins: {
        legend: { position: 'top', labels: { usePointStyle: true, boxHeight: 6 } },
        tooltip: {
          callbacks: { title: () => '', label: ({ label, dataset, raw }) => `${label} ${dataset.label}:${raw}` },
        },
      },
    },
  })
