/*
 * Answers the routes that list posts, open one in detail and keep a person's search history, all
 * over one `Market`. A list request goes through `answerPosts`, which keeps the posts on the shelf
 * that meet the asked conditions, turns them into records for the reader and hands them to
 * `answerPage`. The list routes differ only in what they fix or default beforehand. Details skip
 * those conditions and test the shelf themselves. The history routes share `market.searches`,
 * whose newest-first order decides what is dropped.
 */
import { PostKind, Scope } from '../../../src/services/local/codes'
import { answerPage, ok, service, type Call } from '../../service'
import { titleOf } from './catalogue'
import { partsOf, readCall } from './checks'
import { isOnShelf, type Market, type Post } from './market'
import { labelsOf, postRecord } from './views'

/** Lists, search and details of the posts that have passed their review. */
export function finding(market: Market) {
  const api = service()

  // Each typed word must occur somewhere in the title, trade or company, in any order. A request
  // is matched without its owner's merchant name. Posts whose category has no title in the
  // dictionary are matched by their position names instead.
  function hasWords(post: Post, typed: string) {
    const company = post.kind === PostKind.request ? '' : market.merchantOf(post.owner)?.name
    const trade = titleOf('service_live_category', post.category) || market.positionNames(post.positions)
    const text = [post.title, trade, company].join(' ').toLowerCase()
    return typed
      .toLowerCase()
      .split(/\s+/)
      .every(word => text.includes(word))
  }

  /** By the field that asks for it. */
  const conditions: Record<string, (post: Post, asked: string) => boolean> = {
    title: hasWords,
    serviceType: (post, asked) => post.kind === Number(asked),
    // Splits jobs from the rest: the code of `Scope.work` asks for jobs, and any other filled
    // value for everything that is not a job.
    categoryType: (post, asked) => (post.kind === PostKind.job) === (asked === String(Scope.work)),
    category: (post, asked) => post.category === Number(asked),
    servicesAreaStr: (post, asked) => post.districts.includes(asked),
    positionType: (post, asked) => post.positions.includes(asked),
    salary: (post, asked) => post.salary === Number(asked),
    workYear: (post, asked) => post.years === Number(asked),
    degreeRequired: (post, asked) => post.education === Number(asked),
    servicesLabelStr: (post, asked) => partsOf(asked).every(label => labelsOf(post).includes(label)),
  }

  function answerPosts(call: Call, fixed: Record<string, string> = {}) {
    // Fixed fields are spread last, so the caller cannot override them. An empty or absent field
    // sets no condition.
    const asked = { ...call.get('fields'), ...fixed }
    const fits = (post: Post) =>
      Object.entries(conditions).every(([field, holds]) => !asked[field] || holds(post, asked[field]))
    const found = market.posts.rows.filter(post => isOnShelf(post) && fits(post))
    return answerPage(
      call,
      found.map(post => postRecord(market, post, call.get('person'))),
    )
  }

  api.post('/services/app/recommendList', call => answerPosts(call))
  api.post('/services/app/queryServicePage', call => {
    // The search results ask for one page only, and name no size.
    call.get('fields').size ??= '30'
    return answerPosts(call)
  })
  api.post('/services/app/queryPositionPage', call => answerPosts(call, { categoryType: String(Scope.work) }))

  api.on('POST', ['/services/queryServiceInfo', '/services/queryPositionInfo'], call => {
    const { me, fields, must } = readCall(call, market)
    const post = must(market.posts.find(fields.id), '该信息不存在')
    // Owners may open their own post before it passes review, until they delete it.
    must(isOnShelf(post) || (post.owner === me && !post.isDeleted), '该信息已下架')
    return ok(call, postRecord(market, post, me))
  })

  api.post('/searchHis/addSearchHis', call => {
    const { me, text } = readCall(call, market)
    const keyWord = text('keyWord', '搜索内容', 50)
    // Removing the same words first moves a repeated search to the front instead of listing it
    // twice.
    market.searches.remove(search => search.owner === me && search.keyWord === keyWord)
    market.searches.add({ owner: me, keyWord })
    // `of` gives the newest first, so with 21 searches `slice(20)` holds just the oldest one, and
    // 20 remain.
    const forgotten = market.searches.of(me).slice(20)
    market.searches.remove(search => forgotten.includes(search))
    return ok(call)
  })
  api.post('/searchHis/queryList', call => {
    const searches = market.searches.of(readCall(call, market).me)
    return ok(
      call,
      searches.map(({ id, keyWord }) => ({ id, keyWord })),
    )
  })
  api.post('/searchHis/deleteSearchHis', call => {
    const { me, fields } = readCall(call, market)
    market.searches.remove(({ owner, id }) => owner === me && partsOf(fields.ids).includes(id))
    return ok(call, null, 0, '删除成功')
  })

  return api
}
