/*
 * Samples for pages on which something is read or looked at: articles, videos, lists, maps and
 * embedded web pages. Most need no more than a query; a login is given to two of them.
 */
import type { Samples } from '.'

/**
 * One article serves two pages that call it differently, `content` and `contentId`.
 */
const article = '32500001'
/**
 * Counts only for the two map pages that list it, whose contrast in this colour is not judged.
 */
const caption = '#f76350'
const member = '13800002046'

/**
 * The query of `/pages/webs/b/b` is a function because the address the app is served at is known
 * only once its back-end runs.
 */
export const samples: Samples = {
  '/pages/care/index': { query: { cateid: 3250, title: '通知公告' } },
  '/pages/business/detailsContent/detailsContent': { query: { content: article }, as: member },
  '/pages/business/news_video/news_video': { query: { content: '18920001' } },
  '/pages/business/news_video/news_video2': { query: { content: '29830001' } },
  '/pages/art/li_art/li_art': { query: { contentId: article } },
  '/pages/cms/list/list': { query: { id: 173, title: '金秋助学' } },
  '/pages/menus/weiguanwang/weiguanwang': { query: { parentId: 290, text: '微官网' } },
  '/pages/menus/news-weiguanwang/list-item': { mayBeEmpty: true },
  '/pages/minClassroom/classroomDetail/classroomDetail': { query: { id: 2 } },
  '/pages/menus/gonghuiditu/gonghuiditu': { colours: [caption] },
  '/pages/business/map/map': { colours: [caption] },
  '/pages/webs/webs': { query: { url: 'fw' } },
  '/pages/webs/b/b': { query: ({ url }) => ({ url: `${url}/app/yinsi.html` }), isOpenedInside: true },
  '/pages/webs/shuwu/shuwu': { as: member },
}
