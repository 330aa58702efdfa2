import type { Mood, Notice, SpouseStandard, StoredPhoto } from '../../../src/services/dating'
import { Certification, Friendship, ShownName } from '../../../src/services/dating/codes'
import { FrameKind } from '../../../src/services/messages/codes'
import { timeText } from '../../time'
import type { Person, Town } from '../../town'
import { centreOf } from '../messages'

type Place = `${'live' | 'work'}${'Province' | 'City' | 'Area'}`
type Stated = 'nickname' | 'headImg' | 'coverImg' | 'census' | 'salary' | 'zqxt' | 'title' | Place
type Counted = 'height' | 'weight' | 'marriage' | 'children' | 'education'

/** What members say of themselves. The rest of a profile comes from the member database. */
export interface Statement extends Record<Stated, string | null>, Record<Counted, number | null> {
  showNameFlag: ShownName | null
  loves: string[]
  photos: StoredPhoto[]
}

export interface Application {
  headImg: string | null
  nickname: string
  createTimeS: string
  approval_msg: string
  authenticationStatus: Certification
}

/** One person's dating account. */
export interface Account {
  person: Person
  statement: Statement
  /** The current one first. */
  applications: Application[]
  /** Newly certified members are recommended first. */
  certifiedAt: number
  /** A change that waits for its review, or the reasons for which the last one was refused. */
  change?: { statement: Statement; reasons?: string }
  /** Certified under the first generation only. */
  mustCertifyAgain?: boolean
  wxNo: string | null
  phone: string
  friendship: Friendship
  partner?: Account
  marriedPic?: string
  spouseStandard?: SpouseStandard
  follows: Set<Account>
  blocks: Set<Account>
  /** The latest first. */
  notices: Notice[]
  /** A sample person, who answers chats by themselves; some of them are always online. */
  sample?: { isOnline: boolean }
}

export interface Activity {
  id: string
  activityName: string
  activityPic: string
  /** Sign-up opens and closes, the activity begins and ends. */
  times: [string, string, string, string]
  address: string
  peopleNumLimit: number
  organizerName: string
  assistName: string
  html: string
  applicants: Map<Account, string[]>
}

export interface Post extends Pick<Mood, 'id' | 'create_time' | 'diary_text' | 'video'> {
  author: Account
  pictures: string[]
  likes: Set<Account>
  comments: { id: string; author: Account; create_time: string; comment: string }[]
}

const blank = (): Statement => ({
  nickname: null,
  showNameFlag: null,
  headImg: null,
  coverImg: null,
  height: null,
  weight: null,
  marriage: null,
  children: null,
  education: null,
  census: null,
  liveProvince: null,
  liveCity: null,
  liveArea: null,
  workProvince: null,
  workCity: null,
  workArea: null,
  salary: null,
  zqxt: null,
  title: null,
  loves: [],
  photos: [],
})

export const statusOf = (account: Account) => account.applications[0]?.authenticationStatus ?? Certification.none
export const isCertified = (account: Account) => statusOf(account) === Certification.certified

/** Whoever chose the nickname is never named otherwise towards others. */
export const shownName = ({ person, statement }: Account) =>
  (statement.showNameFlag === ShownName.name ? person.realName : statement.nickname) ?? ''

/** A block hides each of the two from the other. */
export const areApart = (one: Account, other: Account) => one.blocks.has(other) || other.blocks.has(one)

/** The tables that both generations of the dating service work on. */
export class Club {
  readonly accounts = new Map<string, Account>()
  /** The latest first, both. */
  readonly activities: Activity[] = []
  readonly posts: Post[] = []
  readonly reports: { by: Account; about: Account; reason: string; time: string }[] = []

  constructor(readonly town: Town) {}

  accountOf(person: Person) {
    const account = this.accounts.get(person.id) ?? {
      person,
      statement: blank(),
      applications: [],
      certifiedAt: 0,
      wxNo: null,
      phone: '',
      friendship: Friendship.single,
      follows: new Set(),
      blocks: new Set(),
      notices: [],
    }
    this.accounts.set(person.id, account)
    return account
  }

  /** Others see a member only while the certification and the membership of the union last. */
  isListed = (account: Account) => isCertified(account) && !!this.town.members.membershipOf(account.person)

  canSee = (viewer: Account, other: Account) => this.isListed(other) && !areApart(viewer, other)

  othersFor = (viewer: Account) =>
    [...this.accounts.values()].filter(other => other !== viewer && this.canSee(viewer, other))

  followsOf = (account: Account) => [...account.follows].reverse().filter(other => this.canSee(account, other))
  fansOf = (account: Account) => this.othersFor(account).filter(other => other.follows.has(account))

  /** Why the one may not follow, write to or name the other; nothing when they may. */
  obstacle(one: Account, other: Account | undefined) {
    if (!this.isListed(one)) return '会员单身认证通过之后才能操作！'
    if (!other || other === one || !this.isListed(other)) return '没有找到这位会员'
    if (one.blocks.has(other)) return '您已将对方加入黑名单'
    if (other.blocks.has(one)) return '对方已将您加入黑名单'
    return undefined
  }

  block(one: Account, other: Account) {
    one.blocks.add(other)
    one.follows.delete(other)
    other.follows.delete(one)
    // Neither can open their talk any more, so nothing in it may count as news.
    const between = [one.person.id, other.person.id] satisfies [string, string]
    for (const id of between) centreOf(this.town).history.markRead(id, { mtype: FrameKind.dating, between })
  }

  /** Without a sender the notice is the service's own. */
  notify(to: Account, msgContent: string, from?: Account, rest: Partial<Notice> = {}) {
    to.notices.unshift({
      id: this.town.newId(),
      createTimeS: timeText(),
      fromHeadImg: from?.statement.headImg ?? null,
      fromName: from ? shownName(from) : '工会红娘',
      msgContent,
      msgType: 1,
      msgStatus: 1,
      msg_from: from?.person.id ?? '',
      business_id: '',
      ...rest,
    })
  }
}
