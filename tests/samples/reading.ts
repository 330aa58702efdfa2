import type { Samples } from '.'

const article = '32500001'
const member = '13800002046'

export const samples: Samples = {
  '/pages/care/index': { query: { cateid: 3250, title: '通知公告' } },
  '/pages/business/detailsContent/detailsContent': { query: { content: article }, as: member },
  '/pages/business/news_video/news_video': { query: { content: '18920001' } },
  '/pages/business/news_video/news_video2': { query: { content: '29830001' } },
  '/pages/art/li_art/li_art': { query: { contentId: article } },
  '/pages/webs/webs': { query: { url: 'fw' } },
  '/pages/webs/b/b': { query: ({ url }) => ({ url: `${url}/app/yinsi.html` }), isOpenedInside: true },
  '/pages/webs/shuwu/shuwu': { as: member },
}
