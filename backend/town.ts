import { createHash, randomUUID } from 'node:crypto'
import { Members } from './members'
import { Guesses } from './guesses'
import type { Person } from './person'
import { SmsCodes } from './smsCodes'

export type { Person }

interface PointsEntry {
  person: Person
  itemCode: string
  points: number
  time: number
}

export const isMobile = (text: string) => /^1[2-9]\d{9}$/.test(text)
export const md5 = (text: string) => createHash('md5').update(text).digest('hex')

/**
 * The people of the local back-end, who is logged in, and what happens later by itself.
 * Each service keeps its own tables; this is only what they share.
 */
export class Town {
  people: Person[] = []
  private lastId = 0
  private readonly sessions = new Map<string, string>()
  private readonly planned = new Set<{ run: () => void; timer: ReturnType<typeof setTimeout> }>()
  /** Hands a frame to everyone in the town who listens for that person; the message centre joins here. */
  push: (personId: string, frame: object) => void = () => {}
  /** Puts a coupon that was won into the person's wallet; the benefits service joins here. */
  givePrizeCoupon: (person: Person, prizeName: string) => void = () => {}
  /** There is no phone here: whoever started the server reads the text messages. */
  sendText = (phone: string, text: string) => console.log(`SMS ${phone}: ${text}`)

  readonly codes = new SmsCodes((phone, text) => this.sendText(phone, text))
  readonly guesses = new Guesses()
  readonly members = new Members()
  readonly points: PointsEntry[] = []
  readonly uploads = new Map<string, File>()

  find = (id: string) => this.people.find(person => person.id === id)
  byPhone = (phone: string) => this.people.find(person => person.phone === phone)
  byIdCard = (idCard: string) => this.people.find(person => person.idCard === idCard)

  /**
   * An id for a new person or record: digits that grow with the clock and fit a number. Phones keep ids, with chats
   * and drafts under them, so none may be dealt again after a restart.
   */
  newId() {
    this.lastId = Math.max(this.lastId + 1, Date.now() * 1000)
    return String(this.lastId)
  }

  /** `password` is its digest. */
  addPerson(phone: string, password: string, rest: Partial<Person> = {}) {
    const person: Person = {
      id: `u${this.newId()}`,
      phone,
      password,
      nickName: '',
      avatar: '',
      idCard: '',
      realName: '',
      ...rest,
    }
    this.people.push(person)
    return person
  }

  logIn(person: Person) {
    const token = randomUUID()
    this.sessions.set(token, person.id)
    return token
  }

  /** A changed password or phone number ends every login of the person. */
  logOutEverywhere(person: Person) {
    for (const [token, id] of this.sessions) if (id === person.id) this.sessions.delete(token)
  }

  personOf = (token: string | undefined) => (token ? this.find(this.sessions.get(token) ?? '') : undefined)

  /** Keeps an uploaded picture or recording and gives its address; nothing for other files, which a browser might run. */
  keepUpload(file: File | undefined) {
    const type = /^(image\/(jpeg|png|webp|gif)|(audio|video)\/[\w.-]+)(?=;|$)/.exec(file?.type ?? '')?.[0]
    if (!file || !type) return undefined
    const address = `/u/files/${randomUUID()}${/\.\w+$/.exec(file.name)?.[0] ?? ''}`
    // Whatever follows the type is dropped: a browser would believe a second type there.
    this.uploads.set(address, new File([file], file.name, { type }))
    return address
  }

  /** What an office, a lawyer or a merchant would do: it happens by itself after a moment. */
  later(seconds: number, run: () => void) {
    const plan = { run, timer: setTimeout(() => this.carryOut(plan), seconds * 1000) }
    plan.timer.unref()
    this.planned.add(plan)
  }

  private carryOut(plan: { run: () => void; timer: ReturnType<typeof setTimeout> }) {
    clearTimeout(plan.timer)
    if (this.planned.delete(plan)) plan.run()
  }

  /** Lets everything that is planned happen now. */
  settle() {
    for (const plan of [...this.planned]) this.carryOut(plan)
  }
}
