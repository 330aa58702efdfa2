import { createHash, randomUUID } from 'node:crypto'
import { Members } from './members'
import { SmsCodes } from './smsCodes'

/** What the app itself reads of a person, and what only the services know. */
export interface Person {
  id: string
  phone: string
  /** The MD5 digest of the password: what most calls send. */
  password: string
  nickName: string
  avatar: string
  idCard: string
  /** Known once the person has passed the real-name check. */
  realName: string
  /** For merchant staff: their account in the merchants' back office, and the name shown at write-offs. */
  clerk?: { id: string; ext3: string }
  lawyerId?: string
  doctorId?: string
  isSurveyor?: boolean
}

export interface PointsEntry {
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
  private readonly sessions = new Map<string, string>()
  private readonly planned = new Set<{ run: () => void; timer: ReturnType<typeof setTimeout> }>()
  /** Hands a frame to everyone in the town who listens for that person; the message centre joins here. */
  push: (personId: string, frame: object) => void = () => {}
  /** There is no phone here: whoever started the server reads the text messages. */
  sendText = (phone: string, text: string) => console.log(`SMS ${phone}: ${text}`)

  readonly codes = new SmsCodes((phone, text) => this.sendText(phone, text))
  readonly members = new Members()
  readonly points: PointsEntry[] = []
  readonly uploads = new Map<string, File>()

  find = (id: string) => this.people.find(person => person.id === id)
  byPhone = (phone: string) => this.people.find(person => person.phone === phone)
  byIdCard = (idCard: string) => this.people.find(person => person.idCard === idCard)

  /** `password` is its digest. */
  addPerson(phone: string, password: string, rest: Partial<Person> = {}) {
    const person: Person = {
      id: `u${1001 + this.people.length}`,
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
    if (!file || !/^(image\/(jpeg|png|webp|gif)|(audio|video)\/[\w.+-]+)(;|$)/.test(file.type)) return undefined
    const address = `/u/files/${randomUUID()}${/\.\w+$/.exec(file.name)?.[0] ?? ''}`
    this.uploads.set(address, file)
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
