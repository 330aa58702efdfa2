import { statSync } from 'node:fs'
import dayjs from 'dayjs'
import { unions } from '../unions'
import { fill, type Article } from './article'
import { articles } from './articles'
import { bannerChannel, categories, channels, loose, type Shelf } from './shelves'
import { remarks, works } from './works'

export const mediaFolder = 'backend/media'

/** What the service tells of a content; the texts still hold their places for union and dates. */
export interface Content {
  id: string
  extId: string
  shelf: Shelf
  title: string
  summary: string
  /** A path in media. */
  picture?: string
  body: string
  union: string
  released: dayjs.Dayjs
  file?: Article['file'] & { size: number }
}

type Draft = Pick<Content, 'title' | 'body' | 'picture'> & { summary?: string; file?: Article['file'] }

/** Each list begins somewhere else, so that two with the same texts don't look alike. */
const turn = <Row>(rows: Row[], by: number) => [...rows.slice(by % rows.length), ...rows.slice(0, by % rows.length)]

function headlines(chosen: Article[], titlesOf: (article: Article) => string[]): Draft[] {
  const rounds = Math.max(0, ...chosen.map(article => titlesOf(article).length))
  return Array.from({ length: rounds }, (_, round) =>
    chosen.flatMap(article => {
      const title = titlesOf(article)[round]
      return title ? [{ ...article, title, picture: article.cover && `covers/${article.cover}.webp` }] : []
    }),
  ).flat()
}

/** Those that are mainly on the topics of the shelf come first. */
function articlesOn({ topics = [], id }: Shelf) {
  const main = topics.flatMap(topic =>
    turn(
      articles.filter(article => article.topics[0] === topic),
      id,
    ),
  )
  return [...new Set([...main, ...articles.filter(article => article.topics.some(topic => topics.includes(topic)))])]
}

const numbered = (told: Draft[], issues: number) =>
  Array.from({ length: issues }, (_, row) => {
    const draft = told[row % told.length]
    return { ...draft, title: `第${issues - row}期 · ${draft.title}` }
  })

function draftsOf(shelf: Shelf): Draft[] {
  if (shelf.id === bannerChannel) {
    return articles
      .filter(article => article.banner)
      .map(article => ({ ...article, title: article.titles[0], picture: `banners/${article.banner}.webp` }))
  }
  if (shelf.people)
    return shelf.people.map(({ title, summary, icon }) => ({
      title,
      summary,
      picture: `people/${icon}.webp`,
      body: `<p>${summary}</p>`,
    }))
  if (shelf.works) {
    const shown = works[shelf.works].map((name, index) => {
      const picture = `works/${shelf.works}-${String(index + 1).padStart(2, '0')}.webp`
      const summary = remarks[index % remarks.length]
      return {
        title: `《${name}》`,
        summary,
        picture,
        body: `<p><img src="/u/cms/${picture}" alt="${name}"></p><p>作者：{union}职工</p><p>${summary}</p>`,
      }
    })
    return turn(shown, shelf.id)
  }
  const told = shelf.isOfficial
    ? headlines(
        articles.filter(article => article.notices),
        article => article.notices!,
      )
    : headlines(articlesOn(shelf), article => article.titles)
  return shelf.issues ? numbered(told, shelf.issues) : told.slice(0, 36)
}

/** The newest is of yesterday, the last a few weeks old; all came out in working hours. */
function releaseOf(shelf: Shelf, row: number) {
  const age = shelf.issues ? row / 4 : row * 1.37 + (shelf.id % 7) / 10
  return dayjs()
    .startOf('day')
    .subtract(1 + Math.floor(age), 'day')
    .add(Math.round(18 * 60 - (age % 1) * 600), 'minute')
}

const extOffset = 500_000_000
const idOf = (shelf: Shelf, row: number) => shelf.id * 10_000 + row + 1

function stock(shelf: Shelf): Content[] {
  return draftsOf(shelf).map(({ title, summary = '', picture, body, file }, row) => {
    const union = unions[(row * 5 + shelf.id) % unions.length]!.name
    const released = releaseOf(shelf, row)
    return {
      id: String(idOf(shelf, row)),
      extId: String(idOf(shelf, row) + extOffset),
      shelf,
      union,
      released,
      picture,
      body,
      title: fill(title, union, released),
      summary: fill(summary, union, released),
      file: file && { ...file, size: statSync(`${mediaFolder}/${file.path}`).size },
    }
  })
}

export const newestFirst = (contents: Content[]) =>
  contents.sort((one, other) => other.released.valueOf() - one.released.valueOf())

const withBelow = (shelf: Shelf): Shelf[] => [shelf, ...(shelf.children ?? []).flatMap(withBelow)]
const shelves = new Map([...channels, ...loose, categories].flatMap(withBelow).map(shelf => [shelf.id, shelf]))

/** All that the content site holds. A shelf is stocked when somebody first looks at it. */
export class Library {
  private readonly stocks = new Map<number, Content[]>()

  shelf = (id: number) => shelves.get(id)

  private own(id: number) {
    const shelf = shelves.get(id)
    if (shelf && !this.stocks.has(id)) this.stocks.set(id, stock(shelf))
    return this.stocks.get(id) ?? []
  }

  /** A shelf without contents of its own gives those of the shelves below it. */
  contentsOf(id: number): Content[] {
    const own = this.own(id)
    return own.length ? own : newestFirst((shelves.get(id)?.children ?? []).flatMap(shelf => this.contentsOf(shelf.id)))
  }

  /** By either of its ids. */
  content(id: string): Content | undefined {
    const number = Number(id) % extOffset
    return this.own(Math.floor(number / 10_000))[(number % 10_000) - 1]
  }
}
