/// <reference types="vitest/config" />
import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import IconsResolver from 'unplugin-icons/resolver'
import Icons from 'unplugin-icons/vite'
import Components from 'unplugin-vue-components/vite'
import { defineConfig, type Plugin } from 'vite'
import { compileAhead, groups } from './tools/chunks.ts'
import { completeLicences } from './tools/licences.ts'
import { mendStart } from './tools/mending.ts'
import { finishOutput } from './tools/output.ts'
import { contentPolicy } from './tools/policy.ts'
import { writeWorker } from './tools/worker.ts'

/** Vant's own icon font weighs more than all of its components that we use together; the app has its own icons. */
const withoutVantIconFont: Plugin = {
  name: 'without-vant-icon-font',
  enforce: 'pre',
  load: id => (/vant\/es\/icon\/index\.css/.test(id) ? '' : undefined),
}

/** Styles come after the start screen in the page, so that the start screen never waits for them. */
const stylesBehindStartScreen: Plugin = {
  name: 'styles-behind-start-screen',
  enforce: 'post',
  transformIndexHtml(html) {
    const styles = html.match(/ *<link rel="stylesheet"[^>]*>\n?/g) ?? []
    return styles
      .reduce((page, link) => page.replace(link, ''), html)
      .replace('</body>', () => `${styles.join('')}</body>`)
  },
}

/** The banners wait for the list of channels: where the home tab is the first page, that list travels beside the code. */
const askAhead: Plugin = {
  name: 'ask-ahead',
  transformIndexHtml: {
    order: 'pre',
    handler: html => html.replace('{content site}', process.env.VELMORA_CONTENT ? '/content-site' : ''),
  },
}

/** Each worker drives a browser of many processes: more than three only slow each other down. */
const inBrowser = {
  maxWorkers: 3,
  sequence: { groupOrder: 1 },
  testTimeout: 60_000,
  hookTimeout: 60_000,
  expect: { poll: { timeout: 10_000 } },
}

export default defineConfig({
  plugins: [
    vue(),
    Icons({ compiler: 'vue3', scale: 1 }),
    Components({
      dirs: ['src/components'],
      resolvers: [IconsResolver({ prefix: 'icon', enabledCollections: ['ph'] }), VantResolver()],
      dts: 'src/components.d.ts',
    }),
    withoutVantIconFont,
    stylesBehindStartScreen,
    askAhead,
    compileAhead,
    mendStart,
    contentPolicy,
    writeWorker,
    completeLicences,
    finishOutput,
  ],
  define: { __VUE_OPTIONS_API__: false },
  envPrefix: 'VELMORA_',
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  build: {
    target: 'es2022',
    modulePreload: { polyfill: false },
    reportCompressedSize: false,
    license: { fileName: 'licences.txt' },
    rolldownOptions: {
      checks: { bundlerTimings: false },
      preserveEntrySignatures: false,
      output: { codeSplitting: { groups } },
    },
  },
  test: {
    silent: 'passed-only',
    projects: [
      {
        extends: true,
        test: {
          name: 'units',
          environment: 'happy-dom',
          // Vant's components import their styles, which Node alone can't read.
          server: { deps: { inline: ['vant'] } },
          include: ['src/**/*.test.ts', 'backend/**/*.test.ts'],
        },
      },
      // Its name puts the longest run first.
      { test: { ...inBrowser, name: 'every-page', include: ['tests/pages/*.test.ts'], maxConcurrency: 6 } },
      { test: { ...inBrowser, name: 'journeys', include: ['tests/*.test.ts'] } },
    ],
  },
})
