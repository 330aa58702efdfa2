/*
 * Times a care chat with 5,000 lines: opening it with and without its code at hand, showing a new
 * line, scrolling, and saving a burst. The figures after the cold opening come from one page and
 * build on each other, so their order matters. The waits between them let one measurement's work
 * end before the next begins. Incoming lines are spoken by the message centre in this process,
 * while the clocks run inside the page.
 */
import type { Page } from 'playwright-core'
import { centreOf } from '../backend/services/messages'
import type { startApp } from '../tests/app'
import { careCase } from '../tests/samples/chat'

/**
 * The keys are those of the object that `measureChat` returns.
 */
export const chatNames: Record<string, [text: string, unit: string, wanted: string]> = {
  chatOpens: ['a chat of 5,000 lines opens from its list', 'ms', '300'],
  chatOpensCold: ['the same, with its code still to be fetched', 'ms', '300'],
  chatLine: ['an incoming line is on its screen', 'ms', '50'],
  chatTask: ['longest task while scrolling it (0: none)', 'ms', '50'],
  chatWrites: ['writings for a burst of 50 lines', 'times', '1'],
}

const { fid, sid, mtype, name } = careCase

/**
 * Odd lines carry `sendType`, even ones a sender, and the texts vary from one to five repeats. The
 * lines lie 200 seconds apart, so the first is about 11.6 days old and the last 200 seconds. Built
 * at each call, to keep these ages right.
 */
const longConversation = () => ({
  ...careCase,
  total: 0,
  msgList: Array.from({ length: 5000 }, (_, count) => ({
    id: String(count).padStart(32, '0'),
    sid,
    type: count % 2,
    ...(count % 2 ? { sendType: 1 } : { fid, mtype, name }),
    msg: `第${count}句：${'最近总是睡不好，'.repeat(1 + (count % 5))}`,
    sndtime: '昨天',
    create_time: Date.now() - (5000 - count) * 200_000,
    isPlay: false,
  })),
})

type App = Awaited<ReturnType<typeof startApp>>

/** A phone with 5,000 kept lines and a processor slowed 4 times, at rest on a page. */
async function slowPhone(app: App, path: string) {
  const phone = await app.phone({ as: '13800002046', stored: { u2046care: { careList: [longConversation()] } }, path })
  // The lines come in an earlier version's way. Once they have moved, a new start reads them like any others.
  await phone.page.waitForFunction(() => !localStorage.getItem('u2046care'))
  await phone.page.reload()
  await phone.page.waitForTimeout(4000)
  const session = await phone.context.newCDPSession(phone.page)
  // Slowed after the start has settled, so the waiting above is not made longer.
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  return phone
}

/** Up to the end of the first picture with lines: by a tap on the conversation's row, or without one by the history. */
const timeOpening = (page: Page, { byTap }: { byTap: boolean }) =>
  page.evaluate(
    async ({ byTap, name, caseObj }) => {
      const rows = [...document.querySelectorAll<HTMLElement>('.page:not(.hidden) button')]
      const row = rows.find(({ textContent }) => textContent!.includes(name))
      // The clock starts after the row has been found, which keeps the search out of the figure.
      const from = performance.now()
      if (byTap) row!.click()
      else {
        const path = '/pages/heartCare_client/chat/chat'
        // `pushState` fires no event by itself. The `popstate` sent after it is what tells the app
        // to show the new entry.
        history.pushState({ key: 'chat', depth: 1, path, query: { caseObj } }, '', path)
        dispatchEvent(new PopStateEvent('popstate'))
      }
      do await new Promise(requestAnimationFrame)
      while (!document.querySelector('.chat-line'))
      // A timer set in a frame's callback runs after that frame, so its layout and painting are
      // counted.
      await new Promise(resolve => setTimeout(resolve))
      return performance.now() - from
    },
    { byTap, name, caseObj: JSON.stringify(careCase) },
  )

/** A member's care chat. */
export async function measureChat(app: App) {
  // Starts on another page and not in the care area, and goes to the chat by the history, so that
  // the chat's code is fetched within the measured time.
  const cold = await slowPhone(app, '/')
  const chatOpensCold = await timeOpening(cold.page, { byTap: false })
  await cold.context.close()

  const { page, context } = await slowPhone(app, '/pages/heartCare_client/infor/infor')
  const say = (msg: string) => centreOf(app.town).speak(fid, { tid: 'u2046', sid, mtype, msg })
  const chatOpens = await timeOpening(page, { byTap: true })
  await page.waitForTimeout(1500)

  // From the frame's arrival to the end of the first picture that shows it.
  const arrival = await page.evaluateHandle(() => {
    const data = Object.getOwnPropertyDescriptor(MessageEvent.prototype, 'data')!
    const took = new Promise<number>(resolve =>
      Object.defineProperty(MessageEvent.prototype, 'data', {
        // The app reads `data` when the frame reaches it, and that starts the clock. Further reads
        // do no harm, as a promise keeps its first result.
        get() {
          const text = data.get!.call(this)
          if (String(text).includes('新的一句')) void untilShown(performance.now()).then(resolve)
          return text
        },
      }),
    )
    async function untilShown(from: number) {
      do await new Promise(requestAnimationFrame)
      while (!document.querySelector('.chat-line:last-of-type')!.textContent!.includes('新的一句'))
      await new Promise(resolve => setTimeout(resolve))
      return performance.now() - from
    }
    // Wrapped in an object, because a bare promise would be awaited here, before the line has been
    // sent.
    return { took }
  })
  say('新的一句')
  const chatLine = await arrival.evaluate(({ took }) => took)

  // At once, while that line still waits to be written.
  const chatTask = await page.evaluate(async () => {
    let longest = 0
    new PerformanceObserver(list => {
      // The browser reports tasks of 50 ms or more, so 0 means that none was that long.
      for (const { duration } of list.getEntries()) longest = Math.max(longest, duration)
    }).observe({ type: 'longtask' })
    for (let frame = 0; frame < 400; frame++) {
      // 400 frames of 80 pixels each ask for 32,000 pixels of older lines.
      document.querySelector('.chat-area')!.scrollTop -= 80
      await new Promise(requestAnimationFrame)
    }
    return longest
  })

  // Lets the line from above be written now, or it would count as part of the burst.
  await page.waitForTimeout(2000)

  const writings = await page.evaluateHandle(() => {
    const writings: IDBTransaction[] = []
    const { transaction } = IDBDatabase.prototype
    IDBDatabase.prototype.transaction = function (...wanted) {
      // The real method still does the work, and only transactions that may write are kept. The
      // array is read through its handle after the burst.
      const begun = transaction.apply(this, wanted)
      if (begun.mode === 'readwrite') writings.push(begun)
      return begun
    }
    return writings
  })
  // Sent without a pause, so that the app can gather the lines into one writing.
  for (let count = 0; count < 50; count++) say(`连着的第${count}句`)
  await page.waitForTimeout(3000)
  const chatWrites = await writings.evaluate(({ length }) => length)
  await context.close()
  return { chatOpens, chatOpensCold, chatLine, chatTask, chatWrites }
}
