/*
 * Serves the news, video, learning, law and care contents of the app, together with their
 * pictures, video and pages. Every list draws on one Library built when content is called; small
 * helpers turn its entries into the several shapes the app's calls expect. Channels are described
 * by shelves, which may nest, and contents are found by shelf id or by their own id. The e-book
 * reader adds its routes to the same service at the end.
 */
import { serveStatic } from '@hono/node-server/serve-static'
import type {
  CategoryArticle,
  ContentArticle,
  ContentCategory,
  ContentChannel,
  ContentDetail,
  ContentItem,
  DirectiveContent,
  DirectivePage,
  HomeChannel,
} from '../../src/services/content'
import { ChannelLook } from '../../src/services/content/codes'
import { fill } from '../content/article'
import { mediaFolder, Library, newestFirst, type Content } from '../content/library'
import { addReader } from '../content/reader'
import {
  bannerChannel,
  careChannels,
  categories,
  channels,
  lawChannels,
  noticeChannel,
  type Shelf,
} from '../content/shelves'
import { ok, pageOf, refuse, service, type Call } from '../service'
import type { Town } from '../town'

const office = 'Quenlo市总工会'
/**
 * Each content on a video shelf plays this one file.
 */
const video = '/u/cms/video/warm-tea.mp4'
/** What the home tab calls banners; every other type means ordinary news. */
const bannerType = '175'

/**
 * Each secondIds is a comma-separated list in the form that /content/page takes as channelIds.
 */
const homeChannels: HomeChannel[] = [
  { id: 1, name: '推荐', secondIds: `${bannerChannel},2744,3220` },
  { id: 2, name: '视频', secondIds: '1892,1893' },
  { id: 3, name: '学习', secondIds: '2857,2861' },
]

/**
 * Taken from the request, so that full addresses fit the host the app called.
 */
const siteOf = (call: Call) => new URL(call.req.url).origin
/**
 * The site is put in after filling, so a {site} mark that comes in with the filled text is
 * replaced too.
 */
const htmlOf = ({ body, union, released }: Content, call: Call) =>
  fill(body, union, released).replaceAll('{site}', siteOf(call)).trim()
/**
 * The date takes the first ten characters, and /content/list cuts it off there.
 */
const timeOf = ({ released }: Content) => released.format('YYYY-MM-DD HH:mm')
const pictureOf = ({ picture }: Content) => (picture ? `/u/cms/${picture}` : null)
const authorOf = ({ shelf, union }: Content) => (shelf.isOfficial ? office : union)

/**
 * The row shape shared by channels, /content/page and the law call. It carries the whole text, and
 * the download details only for a content that has a file.
 */
const itemOf = (content: Content, call: Call): ContentItem => ({
  id: content.id,
  contentExt: { id: content.extId },
  title: content.title,
  description: content.summary,
  txt: htmlOf(content, call),
  releaseTime: timeOf(content),
  iconUrl: pictureOf(content),
  isVideo: content.shelf.isVideo ? 1 : 0,
  author: authorOf(content),
  channelName: content.shelf.name,
  attr: content.file && {
    dlcon: {
      contentAttrRes: [
        {
          id: content.id,
          resSize: content.file.size,
          resAlias: content.file.name,
          resUrl: `/u/cms/${content.file.path}`,
        },
      ],
    },
  },
})

export function content(town: Town) {
  const api = service()
  const library = new Library()

  // Builds a channel and, by calling itself, the channels below it. With rows at 30 the channel
  // shows up to 30 contents and each one below it up to 3; with rows at 0 the whole tree carries
  // names only, without contents or text.
  const channelOf = (
    { id, name, look = ChannelLook.rows, text, children = [] }: Shelf,
    call: Call,
    rows: number,
  ): ContentChannel => ({
    id,
    name,
    haveThird: look,
    channelChild: children.map(child => channelOf(child, call, Math.min(rows, 3))),
    contentChild: rows
      ? library
          .contentsOf(id)
          .slice(0, rows)
          .map(row => itemOf(row, call))
      : [],
    txtMap: text && rows ? { ueditor_8JEzbo: text } : {},
  })

  api.get('/apps/home/channeDoorlList', call => ok(call, homeChannels, 200))
  api.get('/apps/home/channelAdviceList', call => ok(call, { id: String(noticeChannel) }, 200))
  // Zero rows keep this list to the bare tree; the contents of one channel come from the next
  // call.
  api.get('/apps/home/channelList', call =>
    ok(
      call,
      channels.map(shelf => channelOf(shelf, call, 0)),
      200,
    ),
  )
  api.get('/apps/home/getSecondChaAndContent', call => {
    const shelf = library.shelf(Number(call.get('fields').parentId))
    return shelf ? ok(call, channelOf(shelf, call, 30), 200) : refuse(call, '栏目不存在', 404)
  })

  api.get('/apps/law/lawChannel', call =>
    ok(
      call,
      lawChannels.map(({ id, name }) => ({ id, name })),
      200,
    ),
  )
  api.get('/apps/psy/psyChannel', call =>
    ok(call, { channelChild: careChannels.map(({ id, name }) => ({ id, name })) }, 200),
  )
  api.get('/apps/lawServer', call => {
    const found = library.content(call.get('fields').contentId)
    return found ? ok(call, itemOf(found, call), 200) : refuse(call, '内容不存在或已下线', 404)
  })

  api.get('/content/page', call => {
    const { channelIds = '', page, size, typeIds } = call.get('fields')
    // A missing channelIds still splits into one empty piece, so there is always a first list to
    // fall back on.
    const asked = channelIds.split(',').map(id => library.contentsOf(Number(id)))
    // Lists from several channels must be merged by time; a single channel's list is used in the
    // order the library gives.
    const found = asked.length > 1 ? newestFirst(asked.flat()) : asked[0]
    // The filter compares two yes-or-no answers: whether the row is a banner and whether banners
    // were asked for. Rows stay where both agree.
    const rows = typeIds
      ? found.filter(({ shelf }) => (shelf.id === bannerChannel) === (typeIds === bannerType))
      : found
    // The total counts the rows after the type filter but before paging, so the app can tell when
    // it has them all.
    return ok(
      call,
      { content: pageOf(rows, page, size).map(row => itemOf(row, call)), totalElements: rows.length },
      200,
    )
  })

  api.get('/content/content.json', call => {
    const found = library.content(call.get('fields').id)
    // This call answers with the bare article and no envelope, so a missing one is an empty object
    // with status 404.
    if (!found) return call.json({}, 404)
    return call.json<ContentArticle>({
      title: found.title,
      publishDate: timeOf(found),
      editor: authorOf(found),
      text: htmlOf(found, call),
    })
  })

  api.get('/content/list', call => {
    const { categoryId, num, pageSize } = call.get('fields')
    const list = pageOf(library.contentsOf(Number(categoryId)), num, pageSize).map((row): CategoryArticle => ({
      contentId: row.id,
      title: row.title,
      thumb: row.picture ? siteOf(call) + pictureOf(row) : '',
      description: row.summary,
      author: authorOf(row),
      inputdate: timeOf(row).slice(0, 10),
    }))
    return ok(call, { list }, 200)
  })

  // Routes are tried in the order they are added, so this one must stay below /content/page,
  // /content/content.json and /content/list, or it would take those words for ids.
  api.get('/content/:id', call => {
    const found = library.content(call.req.param('id'))
    if (!found) return refuse(call, '内容不存在或已下线', 404)
    return ok(
      call,
      {
        title: found.title,
        source: found.shelf.works ? null : { sourceName: authorOf(found) },
        createTime: timeOf(found),
        iconUrl: pictureOf(found),
        txt: htmlOf(found, call),
        attr: found.shelf.isVideo ? { videoSrc: { path: video }, videoUpload: { path: video } } : {},
      } satisfies ContentDetail,
      200,
    )
  })

  api.get('/api/directive/contentList', call => {
    const { categoryId, pageIndex, count } = call.get('fields')
    const rows = library.contentsOf(Number(categoryId))
    // A missing, unreadable or negative page becomes 1, since the number is also used for nextPage
    // below.
    const page = Math.max(Number(pageIndex) || 1, 1)
    const list = pageOf(rows, page, count).map((row): DirectiveContent => ({
      id: row.id,
      title: row.title,
      cover: row.picture ?? '无',
      description: `&nbsp;&nbsp;${row.summary}`,
      createDate: timeOf(row),
      author: authorOf(row),
    }))
    // On the last page nextPage repeats the current one. With 25 rows and 10 a page, page 2 points
    // to 3 and page 3 points to itself.
    const isLast = page * (Number(count) || 10) >= rows.length
    return call.json({
      page: { list, totalCount: rows.length, nextPage: isLast ? page : page + 1 } satisfies DirectivePage,
    })
  })

  api.get('/demo/categoryList.json', call =>
    call.json({ data: categories.children!.map(({ id, name }) => ({ id, name })) }),
  )
  api.get('/category/list', call => {
    // An unknown parent, or one with nothing below it, gives an empty list and no error.
    const below = library.shelf(Number(call.get('fields').parentId))?.children ?? []
    return ok(
      call,
      below.map(({ id, name }): ContentCategory => ({ categoryId: id, categoryName: name })),
      200,
    )
  })

  const files = (root: string, prefix: RegExp) =>
    serveStatic({
      root,
      // The address prefix isn't part of the folder, so /u/cms/video/a.mp4 is looked up as
      // /video/a.mp4 below the root.
      rewriteRequestPath: path => path.replace(prefix, ''),
      onFound: (_, call) => call.header('cache-control', 'public, max-age=3600'),
    })
  // This prefix and the next lead to the same media folder.
  api.get('/u/cms/*', files(mediaFolder, /^\/u\/cms/))
  api.get('/webfile/*', files(mediaFolder, /^\/webfile/))
  api.get('/app/*', files('backend/content/pages', /^\/app/))

  addReader(api, town)
  return api
}
