import { execFileSync, spawnSync } from 'node:child_process'
import { createRequire } from 'node:module'
import { chromium, type Browser } from 'playwright-core'

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome']
const onPath = () => names.map(name => spawnSync('sh', ['-c', `command -v ${name}`], { encoding: 'utf8' }).stdout.trim()).find(Boolean)

const inApplications = '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome'
function find() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM
  if (process.platform === 'darwin' && spawnSync('test', ['-x', inApplications]).status === 0) return inApplications
  return onPath()
}

/** Installs Chromium where there is neither it nor Chrome: the system's package when it may, else the test package's own. */
function install() {
  console.log('No Chromium or Chrome found: installing Chromium')
  if (process.getuid?.() === 0 && spawnSync('sh', ['-c', 'command -v apt-get']).status === 0) {
    const options = { stdio: 'inherit', env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } } as const
    spawnSync('apt-get', ['update', '-q'], options)
    if (spawnSync('apt-get', ['install', '-yq', 'chromium', 'fonts-noto-cjk'], options).status === 0) return
  }
  execFileSync(process.execPath, [createRequire(import.meta.url).resolve('playwright-core/cli.js'), 'install', 'chromium'], { stdio: 'inherit' })
}

export function launchBrowser(args: string[] = []): Promise<Browser> {
  const executablePath = find()
  return chromium.launch({ executablePath, args: ['--disable-quic', '--disable-background-networking', '--disable-component-update', '--disable-sync', ...args] })
}

if (process.argv[1]?.endsWith('browser.ts') && !find()) install()
