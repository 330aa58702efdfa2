import { spawnSync } from 'node:child_process'
import { existsSync, readdirSync } from 'node:fs'
import { createRequire } from 'node:module'
import { dirname, join } from 'node:path'
import { chromium, type Browser } from 'playwright-core'

const shells = ['chromium-headless-shell', 'chrome-headless-shell']
const browsers = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome']
const onPath = (name: string) => spawnSync('sh', ['-c', `command -v ${name}`], { encoding: 'utf8' }).stdout?.trim()
const firstThere = (places: (string | undefined)[]) => places.find(place => place && existsSync(place))

/** The test package names the place of its full browser only; its shell lies beside that. */
function fetchedShell() {
  const [, store, revision] = /^(.*)[\\/]chromium-(\d+)[\\/]/.exec(chromium.executablePath()) ?? []
  const folder = `${store}/chromium_headless_shell-${revision}`
  if (!existsSync(folder)) return undefined
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' })
  const program = files.find(file => /[\\/](chrome-)?headless[-_]shell(\.exe)?$/.test(file))
  return program && join(folder, program)
}

/** The browser that the setting names, else Chromium's headless shell, which needs a third of the full one's work. */
const findPreferred = () => firstThere([process.env.CHROMIUM, ...shells.map(onPath), fetchedShell()])
const findFull = () =>
  firstThere([
    '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
    ...browsers.map(onPath),
    chromium.executablePath(),
  ])

const succeeds = (command: string, ...args: string[]) =>
  spawnSync(command, args, { stdio: 'inherit', env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } }).status ===
  0

/** Takes the system's package when it may. The test package's own download is for a machine with no browser at all. */
function install() {
  if (process.getuid?.() === 0 && onPath('apt-get')) {
    console.log("Installing Chromium's headless shell")
    const installs = (name: string) => succeeds('apt-get', 'install', '-yq', name, 'fonts-noto-cjk')
    succeeds('apt-get', 'update', '-q')
    if (installs('chromium-headless-shell') || findFull() || installs('chromium')) return
  }
  if (findFull()) return
  const folder = dirname(createRequire(import.meta.url).resolve('playwright-core/package.json'))
  if (!succeeds(process.execPath, join(folder, 'cli.js'), 'install', '--only-shell', 'chromium'))
    throw new Error('No browser could be installed: name one in CHROMIUM')
}

export const launchBrowser = (args: string[] = []): Promise<Browser> =>
  chromium.launch({
    executablePath: findPreferred() ?? findFull(),
    args: [
      '--disable-quic',
      '--disable-background-networking',
      '--disable-component-update',
      '--disable-sync',
      ...args,
    ],
  })

if (process.argv[1]?.endsWith('browser.ts') && !findPreferred()) install()
