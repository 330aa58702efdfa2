import { execFileSync, spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { createRequire } from 'node:module'
import { dirname, join } from 'node:path'
import { chromium, type Browser } from 'playwright-core'

const commands = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome']
const onPath = (name: string) => spawnSync('sh', ['-c', `command -v ${name}`], { encoding: 'utf8' }).stdout?.trim()

/** Chromium or Chrome: the one named by the setting, the machine's own, or the one that the test package has fetched. */
function find() {
  const places = [
    process.env.CHROMIUM,
    '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
    ...commands.map(onPath),
    chromium.executablePath(),
  ]
  return places.find(place => place && existsSync(place))
}

/** Takes the system's package when it may, else the test package's own download. */
function install() {
  console.log('No Chromium or Chrome found: installing Chromium')
  if (process.getuid?.() === 0 && onPath('apt-get')) {
    const options = { stdio: 'inherit', env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } } as const
    spawnSync('apt-get', ['update', '-q'], options)
    if (spawnSync('apt-get', ['install', '-yq', 'chromium', 'fonts-noto-cjk'], options).status === 0) return
  }
  const folder = dirname(createRequire(import.meta.url).resolve('playwright-core/package.json'))
  execFileSync(process.execPath, [join(folder, 'cli.js'), 'install', 'chromium'], { stdio: 'inherit' })
}

export const launchBrowser = (args: string[] = []): Promise<Browser> =>
  chromium.launch({
    executablePath: find(),
    args: [
      '--disable-quic',
      '--disable-background-networking',
      '--disable-component-update',
      '--disable-sync',
      ...args,
    ],
  })

if (process.argv[1]?.endsWith('browser.ts') && !find()) install()
