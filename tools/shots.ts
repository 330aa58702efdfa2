import { mkdirSync } from 'node:fs'
import { parseArgs } from 'node:util'
import { startApp } from '../tests/app'

/** Takes phone-size pictures of pages: npm run shots -- /pages/user/login/login [--as 13800002046] [--width 390] [--full] */
const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    as: { type: 'string' },
    width: { type: 'string', default: '390' },
    full: { type: 'boolean' },
    wait: { type: 'string', default: '1200' },
  },
})

mkdirSync('shots', { recursive: true })
const app = await startApp()
for (const path of positionals.length ? positionals : ['/']) {
  const { page, errors, context } = await app.phone({ as: values.as, width: Number(values.width), path })
  await page.waitForTimeout(Number(values.wait))
  if (values.full) {
    const height = await page.evaluate(() => {
      const body = document.querySelector('.page:not(.hidden) .page-body')!
      return innerHeight + body.scrollHeight - body.clientHeight
    })
    await page.setViewportSize({ width: Number(values.width), height })
    await page.waitForTimeout(300)
  }
  const file = `shots/${path.replace(/^\/(pages\/)?|\?.*/g, '').replaceAll('/', '-') || 'home'}${values.as ? `-${values.as}` : ''}.png`
  await page.screenshot({ path: file })
  console.log(file, ...errors)
  await context.close()
}
await app.close()
process.exit()
