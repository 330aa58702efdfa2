/*
 * The tests follow a member's own data through the app: avatar, nickname, bound identity, ID card
 * and points. Test pictures are drawn with sharp, and the browser's fake camera films one of them.
 * Results are checked on the page and, for uploads and the recovered identity, also in the
 * back-end's data, which app.town exposes. Several tests hold back or replace single answers to
 * fix the order in which they arrive.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import sharp from 'sharp'
import { afterAll, expect, test } from 'vitest'
import { createBackend } from '../backend/app'
import { drawIdCard, type IdCardSide } from '../backend/idCards'
import { useApp } from './useApp'

const member = '13800002046'
const unbound = '13800002003'
const holder = '13800002007'

/** The sides of one member's ID card. */
function idCard(side: IdCardSide) {
  // A separate back-end is created only to read the holder's sample record, so the card can be
  // drawn before the tested app runs.
  const { town } = createBackend()
  return sharp(Buffer.from(drawIdCard(town.members.membershipOf(town.byPhone(holder)!)!, side)!))
}

/** What the camera of the test sees: an ID card that lies on a table. */
async function layCardBeforeCamera() {
  // At a width of 600 the card lies in the middle of the 1920 px table: (1920 - 600) / 2 = 660 on
  // the left.
  const card = await idCard('front').resize(600).toBuffer()
  const table = sharp({ create: { width: 1920, height: 1080, channels: 3, background: '#7a6a55' } })
  return table
    .composite([{ input: card, left: 660, top: 320 }])
    .jpeg({ quality: 95 })
    .toBuffer()
}

const folder = mkdtempSync(join(tmpdir(), 'velmora-'))
/**
 * The film must exist before the browser starts, since its path is a launch argument. A single
 * JPEG serves as a motion JPEG of one frame. The other two switches provide a fake camera and
 * grant the access to it without a prompt.
 */
const { app, phone } = useApp(async () => {
  const film = join(folder, 'card.mjpeg')
  writeFileSync(film, await layCardBeforeCamera())
  return {
    args: [
      '--use-fake-device-for-media-stream',
      '--use-fake-ui-for-media-stream',
      `--use-file-for-fake-video-capture=${film}`,
    ],
  }
})
afterAll(() => rmSync(folder, { recursive: true }))

test('a photo of 12 megapixels becomes the avatar, upright and cut to shape', async () => {
  // Held upright, red above and green below; the sensor lies on its side and leaves a note of it.
  const sky = await sharp({ create: { width: 3000, height: 1500, channels: 3, background: '#e00000' } })
    .png()
    .toBuffer()
  const upright = sharp({ create: { width: 3000, height: 4000, channels: 3, background: '#00c000' } }).composite([
    { input: sky, left: 0, top: 0 },
  ])
  // The picture is flattened to PNG first, because sharp rotates before it composites within one
  // pipeline. Orientation 6 asks viewers for a quarter turn clockwise, which undoes the -90.
  const buffer = await sharp(await upright.png().toBuffer())
    .rotate(-90)
    .withMetadata({ orientation: 6 })
    .jpeg()
    .toBuffer()

  const page = await phone({ as: member, path: '/pages/tabbar/tabbar4' })
  // Each opening of the file chooser gets the same photo, so the rounds below differ only in how
  // it is cut.
  page.on('filechooser', chooser => chooser.setFiles({ name: 'photo.jpg', mimeType: 'image/jpeg', buffer }))
  const hand = await page.context().newCDPSession(page)
  const touch = async (...moves: [x: number, y: number][][]) => {
    // Each list of points is one step, and a last step without points lifts the fingers. Two lists
    // give touchStart, touchMove, touchEnd; one list gives just touchStart and touchEnd.
    const types = ['touchStart', ...moves.slice(1).map(() => 'touchMove' as const), 'touchEnd'] as const
    for (const [step, type] of types.entries()) {
      await hand.send('Input.dispatchTouchEvent', {
        type,
        touchPoints: (moves[step] ?? []).map(([x, y], id) => ({ x, y, id })),
      })
    }
  }
  const cut = async (place = async () => {}) => {
    await page.getByRole('button', { name: '头像' }).click()
    // The button must be enabled before the frame is moved or the photo is used.
    await page.getByRole('button', { name: '使用' }).and(page.locator(':enabled')).waitFor()
    await place()
    await page.getByRole('button', { name: '使用' }).click()
  }
  /** The colours at the top and at the foot of the last upload. */
  const colours = async () => {
    // A Map keeps the order of insertion, so the last value is the latest upload.
    const file = [...app.town.uploads.values()].at(-1)!
    const { data, info } = await sharp(Buffer.from(await file.arrayBuffer()))
      .raw()
      .toBuffer({ resolveWithObject: true })
    expect([info.width, info.height]).toEqual([300, 300])
    // Reads the red channel of the first pixel in a row; with 3 channels row 10 starts at byte
    // 9000. The red area has about 224 there, the green one about 0, so 128 divides them even
    // after lossy compression.
    return [10, 290].map(row => (data[row * 300 * info.channels]! > 128 ? 'red' : 'green'))
  }
  await page.getByRole('button', { name: '林小满' }).first().click()

  // The first upload is refused once, with the service's own words. The route is then used up, and
  // the rounds below reach the back-end.
  await page.route('**/updateUserAvatar', route => route.fulfill({ json: { code: 1, msg: '图片不清晰，请换一张' } }), {
    times: 1,
  })
  await cut()
  await page.getByText('图片不清晰，请换一张').waitFor()

  const ways: [string[], (() => Promise<void>)?][] = [
    [['red', 'green']],
    // Two fingers make the frame smaller, one takes it to the foot of the photo.
    [
      ['green', 'green'],
      async () => {
        // The fingers start 190 px apart and end 10 px apart.
        await touch(
          [
            [100, 300],
            [290, 300],
          ],
          [
            [190, 300],
            [200, 300],
          ],
        )
        await touch([[195, 300]], [[195, 700]])
      },
    ],
    [
      ['green', 'green'],
      async () => {
        // The keyboard has to reach the same result as the fingers: smaller with minus, then down
        // to the foot.
        for (const key of [...Array(20).fill('-'), ...Array(50).fill('ArrowDown')]) await page.keyboard.press(key)
      },
    ],
  ]
  for (const [expected, place] of ways) {
    const count = app.town.uploads.size
    // The row rests for a second after each tap.
    await page.waitForTimeout(800)
    await cut(place)
    await expect.poll(() => app.town.uploads.size).toBe(count + 1)
    await page.getByText('上传成功').waitFor()
    expect(await colours()).toEqual(expected)
  }

  await page.getByRole('button', { name: '返回' }).click()
  // The address of the last upload must be on the page one returns to, not just on the page that
  // made the change.
  await page.locator(`.page:not(.hidden) img[src="${[...app.town.uploads.keys()].at(-1)}"]`).waitFor()
})

test('a new nickname and an undone binding show at once', async () => {
  const page = await phone({ as: '13800002014', path: '/pages/tabbar/tabbar4' })
  let answer = () => {}
  // The resolver is handed out, so the answer stays back until the test calls answer().
  const answered = new Promise<void>(resolve => (answer = resolve))
  await page.route('**/checkIsMemberAndRealName4App', route => answered.then(() => route.continue()))
  await page.getByRole('button', { name: '志强' }).first().click()

  // Until the service has said whose identity it is, the row leads nowhere.
  const binding = page.getByRole('button', { name: '绑定身份证' })
  await binding.click()
  expect(await binding.innerText()).toBe('绑定身份证')
  answer()
  await page.getByText('123400********').waitFor()
  await page.getByRole('button', { name: '解除绑定' }).click()
  await page.getByRole('button', { name: '确认解绑' }).click()
  await page.getByRole('button', { name: '绑定身份证 未绑定' }).waitFor()
  // The masked number has asterisks after the first six digits and doesn't match. Only a number
  // stored in full would.
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toMatch(/123400\d{11}/)

  // The old name, which was asked for before the change, arrives after it.
  let tellOldName = () => {}
  const oldName = new Promise<void>(resolve => (tellOldName = resolve))
  await page.route('**/ssoUser/query', async route => {
    await oldName
    await route.fulfill({ json: { code: 0, data: { nickName: '志强' } } })
  })
  await page.getByRole('button', { name: '昵称' }).click()
  await page.getByLabel('昵称').fill('老高')
  await page.getByRole('button', { name: '保存' }).click()
  await page.getByRole('button', { name: '昵称 老高' }).waitFor()
  // The wait for the response begins before the old name is released. Once it has arrived, the
  // page behind must still show the new one.
  await Promise.all([page.waitForResponse('**/ssoUser/query'), tellOldName()])
  await page.getByRole('button', { name: '返回' }).click()
  await page.getByRole('button', { name: '老高' }).waitFor()
})

test('an identity is recovered with the camera, and with a picked photo where there is none', async () => {
  // This is the back-end's live record, so the last line can read from it what the recovery
  // changed.
  const person = app.town.byPhone(unbound)!
  const { idCard: number, memName } = app.town.members.records.find(({ phone }) => phone === holder)!
  const page = await phone({ as: unbound, path: '/pages/union/informationRetrieval/informationRetrieval' })
  await page.context().grantPermissions(['camera'])
  const choose = async (side: string, way: string) => {
    await page.getByRole('button', { name: side }).click()
    await page.getByRole('button', { name: way }).click()
  }
  const pick = async (button: () => Promise<void>, side: IdCardSide) => {
    // Waiting starts before the button is pressed, as the chooser may open at once.
    const chooser = page.waitForEvent('filechooser')
    await button()
    await (
      await chooser
    ).setFiles({ name: 'card.png', mimeType: 'image/png', buffer: await idCard(side).png().toBuffer() })
  }

  await choose('身份证人像面', '拍照')
  await page.getByRole('button', { name: '拍照' }).click()
  await page.getByText(number).waitFor()

  // The wrong side is refused, and costs the other one nothing.
  await page.evaluate(() => (navigator.mediaDevices.getUserMedia = () => Promise.reject(new Error('No camera'))))
  await choose('身份证国徽面', '拍照')
  await pick(() => page.getByRole('button', { name: '拍照' }).click(), 'front')
  await page.getByText('识别失败，请重新上传').waitFor()
  expect(await page.getByText(memName).count()).toBe(1)
  await page.getByRole('button', { name: '下一步' }).click()
  await page.getByText('请先上传身份证反面').waitFor()

  await pick(() => choose('身份证国徽面', '相册中选择'), 'back')
  await page.getByText('识别成功').waitFor()
  await page.getByRole('button', { name: '下一步' }).click()
  await page.getByText('找回成功').waitFor()
  expect(person.idCard).toBe(number)
})

test.each(['123400199010250366', null])("another member's card is shown with the ID number %s", async idCard => {
  // JSON carries null through the address unchanged. Without a number the name alone shows that
  // the page has opened.
  const msg = JSON.stringify({ memName: '孙丽华', idCard })
  const page = await phone({ as: member, path: `/pages/user/fk_msg/fk_msg?${new URLSearchParams({ msg })}` })
  await page.getByText(idCard ?? '孙丽华').waitFor()
})

test('the second try after a dead spot brings the points along with their tasks', async () => {
  const page = await phone({ as: member, before: page => page.route('**/backapi/**', route => route.abort()) })
  await page.getByRole('button', { name: '我的家' }).click()
  await page.getByRole('button', { name: '我的积分' }).click()
  const again = page.getByRole('button', { name: '再试一次' })
  await again.waitFor()
  // The pattern must equal the one given to route, or the calls would go on failing.
  await page.unroute('**/backapi/**')
  await again.click()
  // The points are a figure apart from the task list, so the second try has to fetch them too.
  await expect.poll(() => page.locator('.points b').innerText()).toMatch(/^\d+$/)
})

test('the points list goes on where it ended, and a task without a cap is done', async () => {
  const page = await phone({ as: member })
  // A norm of 0 means no cap. Dividing 0 by 0 would give no width at all, yet the row must be done
  // and full.
  const task = { strItemName: '签到', strModelName: '登录', nPointsNumber: 1, nAddNumber: 0, nPointsNorm: 0 }
  await page.route('**/integralTaskList', route => {
    const first = Number(new URLSearchParams(route.request().postData()!).get('nPageIndex')) === 1
    // The first page sends its figures as strings and the second as numbers; both must work. 9 of
    // 10 makes 90%, and the eleventh row appears only if page 2 is asked for.
    const list = first ? Array.from({ length: 10 }, () => ({ ...task, nPointsNorm: '10', nAddNumber: '9' })) : [task]
    return route.fulfill({ json: { code: 200, data: { list, count: 11 } } })
  })
  await page.getByRole('button', { name: '我的家' }).click()
  await page.getByRole('button', { name: '我的积分' }).click()
  await page.getByText('没有更多', { exact: true }).waitFor()
  const tasks = await page
    .locator('.task')
    .evaluateAll(rows =>
      rows.map(row => [row.querySelector('span')!.innerText, row.querySelector<HTMLElement>('i i')!.style.width]),
    )
  expect(tasks).toEqual([...Array.from({ length: 10 }, () => ['未完成', '90%']), ['已完成', '100%']])
})
