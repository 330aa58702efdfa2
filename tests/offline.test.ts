import { expect, test } from 'vitest'
import { startApp } from './app'

test('without a network the app starts from what the phone has kept', async () => {
  const app = await startApp()
  const { page, context } = await app.phone({ keepsApp: true })
  await page.waitForFunction(() => navigator.serviceWorker.ready.then(({ active }) => active?.state === 'activated'))
  await context.setOffline(true)
  await page.reload()
  await page.getByRole('button', { name: '创新型' }).waitFor()
  await expect
    .poll(() =>
      page.evaluate(
        () => [...document.images].filter(({ complete, naturalWidth }) => complete && !naturalWidth).length,
      ),
    )
    .toBe(0)
  await page.getByRole('button', { name: '我的家' }).click()
  await page.getByText('您好，请先登录').waitFor()

  // The lock holds there too.
  await page.evaluate(() => localStorage.setItem('switchs', 'true'))
  await page.reload()
  await page.getByRole('button', { name: '点击进行指纹识别' }).waitFor()
  await app.close()
})
