/*
 * Holds the state of the local services in memory, as one `Market` of tables whose rows have an id
 * and an owner. Rows point at each other as objects, not by id, so a changed post or resume shows
 * at once in the marks, applications and complaints that hold it. The lookups on `Market` go from
 * a person to their merchant, resume or certification through `Table.of`. Adding at the front
 * keeps the newest first, and callers that take the first row or cut a list depend on that.
 */
import { randomUUID } from 'node:crypto'
import type {
  AreaMessageRecord,
  CategoryItem,
  EducationItem,
  RecentRegion,
  WorkExperienceItem,
} from '../../../src/services/local'
import { MerchantStatus, Review, type CertificationStatus, type PostKind } from '../../../src/services/local/codes'
import { timeText } from '../../time'
import type { Person, Town } from '../../town'
import { commonPositions } from './catalogue'

/**
 * Owners are compared by identity, so `owner` must be the very `Person` object the town holds,
 * never a copy.
 */
interface Owned {
  id: string
  owner: Person
}

interface Merchant extends Owned {
  name: string
  shortName: string
  industry: string
  logo: string
  authStatus: MerchantStatus
}

export interface Certification extends Owned {
  industry: number
  name: string
  papers: string[]
  idCard: [front: string, back: string]
  status: CertificationStatus
  time: string
}

/** Codes are sequences of the dictionaries; 0 where the kind of post has none. */
export interface Post extends Owned {
  /**
   * Resumes have no such field, and `isPost` tells the two apart by its presence.
   */
  kind: Exclude<PostKind, typeof PostKind.resume>
  status: Review
  time: string
  title: string
  description: string
  districts: string[]
  address: string
  contact: string
  phone: string
  labels: number[]
  pictures: string[]
  category: number
  pricing: number
  price: string
  hours: string
  positions: string[]
  salary: number
  education: number
  years: number
  views: number
  /** It stays, off the shelf, in other people's favourites and applications. */
  isDeleted?: boolean
}

export interface Resume extends Owned {
  name: string
  showsFullName: boolean
  sex: number
  phone: string
  picture: string
  birthday: string
  education: number
  workingSince: string
  positions: string[]
  salary: number
  districts: string[]
  introduction: string
  work: WorkExperienceItem[]
  schools: EducationItem[]
  isShown: boolean
  isPublished: boolean
  time: string
}

/** A favourite or a visit. */
export interface Mark extends Owned {
  /**
   * The live object itself, so edits show here, and the mark outlasts the removal of the subject
   * from its own table.
   */
  subject: Post | Resume
  time: string
  /**
   * Set from the second visit on, while `time` keeps the first.
   */
  laterTime?: string
}

/**
 * Has no owner of its own and so stands outside the tables: the sender is `resume.owner` and the
 * receiver `job.owner`.
 */
interface Application {
  resume: Resume
  job: Post
  time: string
  isRead: boolean
}

export interface Complaint extends Owned {
  post: Post
  text: string
  pictures: string[]
  status: Review
  result: string
  time: string
}

/** `owner` began it, about somebody else's post or resume. */
export interface Talk extends Owned {
  subject: Post | Resume
}

/** Rows stand the newest first. */
export class Table<Row extends Owned> {
  rows: Row[] = []

  add(fields: Omit<Row, 'id'> & { id?: string }) {
    // The random id comes first so that one given in `fields` wins. A repeated visit keeps its id
    // that way.
    const row = { id: randomUUID(), ...fields } as Row
    this.rows.unshift(row)
    return row
  }

  find = (id: string | undefined) => this.rows.find(row => row.id === id)
  /**
   * The array is new and may be cut freely, but its rows are the stored ones, and changing them
   * changes the table.
   */
  of = (owner: Person) => this.rows.filter(row => row.owner === owner)
  /** Somebody else's row is as good as none. */
  own = (owner: Person, id: string | undefined) => this.of(owner).find(row => row.id === id)

  /**
   * Puts a new array in place of `rows`, so an array taken from `rows` earlier does not see the
   * removal.
   */
  remove(isGone: (row: Row) => boolean) {
    this.rows = this.rows.filter(row => !isGone(row))
  }
}

export const isPost = (subject: Post | Resume): subject is Post => 'kind' in subject
export const isOnShelf = (post: Post) => post.status === Review.passed && !post.isDeleted

/** The tables of the local-services service. */
export class Market {
  readonly merchants = new Table<Merchant>()
  readonly certifications = new Table<Certification>()
  readonly posts = new Table<Post>()
  readonly resumes = new Table<Resume>()
  readonly shields = new Table<Owned & { merchant: Merchant }>()
  readonly favourites = new Table<Mark>()
  readonly visits = new Table<Mark>()
  readonly complaints = new Table<Complaint>()
  readonly talks = new Table<Talk>()
  readonly files = new Table<Owned & { address: string }>()
  readonly searches = new Table<Owned & { keyWord: string }>()
  readonly regions = new Table<Owned & { region: RecentRegion }>()
  readonly ownPositions = new Table<Owned & Omit<CategoryItem, 'id'>>()
  readonly messages = new Table<Owned & AreaMessageRecord>()
  /**
   * Takes away a person's standing as an employer without touching the `authStatus` of their
   * merchant.
   */
  readonly disabled = new Set<Person>()
  applications: Application[] = []

  constructor(readonly town: Town) {}

  /**
   * With several rows the newest one counts; with none the result is undefined.
   */
  merchantOf = (person: Person): Merchant | undefined => this.merchants.of(person)[0]
  resumeOf = (person: Person): Resume | undefined => this.resumes.of(person)[0]
  /**
   * A person without a merchant fails the comparison too, since undefined is no status.
   */
  isEmployer = (person: Person) =>
    this.merchantOf(person)?.authStatus === MerchantStatus.authorised && !this.disabled.has(person)
  certificationOf = (person: Person, industry: number) =>
    this.certifications.of(person).find(certification => certification.industry === industry)

  /**
   * Looks through everybody's own positions, because a post or resume is read by people other than
   * the one who made the position. Ids are compared as text, as posts hold them that way.
   */
  positionOf = (id: string) =>
    [...commonPositions, ...this.ownPositions.rows].find(position => String(position.id) === id)
  /**
   * An unknown id leaves an empty place instead of failing: one known and one unknown id give the
   * name followed by a comma.
   */
  positionNames = (ids: string[]) => ids.map(id => this.positionOf(id)?.categoryName).join(',')

  /**
   * The default time is taken anew at each call; a caller may pass another one for a message that
   * is to look older.
   */
  tell(owner: Person, title: string, content: string, createTime = timeText()) {
    this.messages.add({ owner, title, content, createTime })
  }
}
