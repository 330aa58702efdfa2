/*
 * Lets somebody open the e-book library: one route hands out a signed link, the other answers such
 * a link with a page of books put together from the articles. The two hold together through
 * `account` and `salt`, which both read. With READER_LOGIN set, links lead to that address instead
 * of the local page.
 */
import { randomBytes } from 'node:crypto'
import dayjs from 'dayjs'
import { readerLink, readerSign } from '../readerLink'
import { caller, ok, type service } from '../service'
import type { Town } from '../town'
import { fill, type Topic } from './article'
import { articles } from './articles'

/** The outside e-book service dictates all three. Without them its stand-in below answers, with a salt of its own for each start. */
const login = process.env.READER_LOGIN
const account = process.env.READER_ACCOUNT ?? '1001'
const salt = process.env.READER_SALT ?? randomBytes(132).toString('base64')

const books: [title: string, about: string, topic: Topic, cover: string][] = [
  ['《把事情做好的人》', '身边工匠的故事', 'people', 'craftsman'],
  ['《冬天里的灯》', '工会干部的走访手记', 'warmth', 'winter-warmth'],
  ['《劳动维权一本通》', '工资、合同、工伤，遇到了怎么办', 'rights', 'legal-aid'],
  ['《好好睡觉，好好上班》', '写给倒班工友的健康小书', 'health', 'mind'],
  ['《下班以后》', '唱歌、打球、写字，日子有滋味', 'culture', 'choir'],
]

const page = (
  body: string,
) => `<!doctype html><html lang="zh-CN"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1">
<title>职工书屋</title><link rel="stylesheet" href="/app/page.css"></head><body class="books">${body}</body></html>`

const bookOf = ([title, about, topic, cover]: (typeof books)[number]) => {
  // An article goes into each book whose topic it carries, so it can stand in several. One marked
  // `rough` stays out, whatever else it is on.
  const chapters = articles.filter(({ topics }) => topics.includes(topic) && !topics.includes('rough'))
  return `<details><summary><img src="/u/cms/covers/${cover}.webp" alt=""><span><b>${title}</b><span class="note">${about} · ${chapters.length}篇</span></span></summary>
${chapters.map(({ titles, body }) => `<article><h2>${fill(titles[0], 'Quenlo市总工会', dayjs())}</h2>${fill(body, 'Quenlo市总工会', dayjs())}</article>`).join('')}</details>`
}

export function addReader(api: ReturnType<typeof service>, town: Town) {
  api.post('/api/reader/link', call => {
    const { phone } = caller(call)
    const standIn = `${new URL(call.req.url).origin}/reader/api/oauth`
    return ok(call, { url: readerLink({ login: login ?? standIn, account, salt }, phone) })
  })

  api.get('/reader/api/oauth', call => {
    const { userName = '', sign, id } = call.get('fields')
    // The lookup comes last, so it runs only once account and signature match, and its result
    // decides. When READER_SALT is not set, a restart brings a new salt, and links signed before
    // it end at the 403 page.
    const reader = id === account && sign === readerSign(userName, salt) && town.byPhone(userName)
    if (!reader) return call.html(page('<main><h1>链接已失效</h1><p>请回到应用，重新打开“职工书屋”。</p></main>'), 403)
    return call.html(
      page(
        `<main><h1>职工书屋</h1><p class="note">尾号 ${userName.slice(-4)} 的读者，欢迎回来。点开一本，慢慢读。</p></main>${books.map(bookOf).join('')}`,
      ),
    )
  })
}
