/*
 * Lays out, as nested data, where contents are kept. library.ts flattens `channels`, `loose` and
 * `categories` into one map by id, then fills a shelf by the first that applies: the banner id,
 * `people`, `works`, `isOfficial`, and last `topics`. The lists are built while the module loads,
 * so constants and smaller lists must stand above those that use them.
 */
import { ChannelLook } from '../../src/services/content/codes'
import { aboutFederation, budget, leaders, offices } from './aboutUs'
import type { Topic } from './article'
import type { works } from './works'

/** A channel or category: where the content site keeps its contents, and how the news tab shows them. */
export interface Shelf {
  /**
   * Must be unique across all the trees, since a later shelf with the same id replaces the earlier
   * one in the map. Content ids are built from it: row 0 of shelf 2744 becomes 27440001, and
   * dividing by 10000 leads back to 2744. It must stay below 50000, or the ids would reach the
   * offset of the outer ones. It also turns the order of articles and shifts release times.
   */
  id: number
  name: string
  /** Takes the articles on any of these. */
  topics?: Topic[]
  /**
   * Pictures are numbered by place in the named list before the shelf's id turns it, so 3126 and
   * 3128 can share `painting` and each work keeps its own picture.
   */
  works?: keyof typeof works
  /** Shows official announcements only. */
  isOfficial?: boolean
  /**
   * Plays no part in choosing contents: 3122 and 3123 draw on the same posters.
   */
  isVideo?: boolean
  /** Repeats its articles as numbered issues until it has so many. */
  issues?: number
  /**
   * Each person becomes one content, with `summary` serving as its body too. Even an empty list
   * keeps `works` and `topics` from being read.
   */
  people?: { title: string; summary: string; icon: string }[]
  /**
   * Never becomes a content: a shelf with nothing but this, such as 3241, has an empty list.
   */
  text?: string
  /** Rows unless told. */
  look?: ChannelLook
  /**
   * Their contents are merged, newest first, only while the shelf has none of its own. Giving 3210
   * topics would therefore hide 3211 to 3213 from its list.
   */
  children?: Shelf[]
}

export const noticeChannel = 3250
/**
 * library.ts checks for this id before it reads other fields, so topics given to this shelf would
 * have no effect.
 */
export const bannerChannel = 3129

/**
 * The order of topics counts: articles whose first topic is `law` lead in 4101, while those on
 * `rights` lead in 4102.
 */
export const lawChannels: Shelf[] = [
  { id: 4101, name: '法律法规政策', topics: ['law', 'rights'] },
  { id: 4102, name: '法律讲堂', topics: ['rights', 'law', 'safety'] },
  { id: 4103, name: '办事指南', topics: ['form', 'guide'] },
]

export const careChannels: Shelf[] = [
  { id: 4201, name: '职场减压', topics: ['stress'] },
  { id: 4202, name: '情绪与睡眠', topics: ['mood'] },
  { id: 4203, name: '家庭关系', topics: ['family'] },
]

/**
 * The offices at the end are numbered from 3270 by their place, so the third gets 3272. Putting
 * one in between moves the ids of those behind it, and with them the ids of their contents.
 */
export const channels: Shelf[] = [
  {
    id: 2740,
    name: '工会动态',
    children: [{ id: 2744, name: '市总动态', topics: ['union', 'warmth', 'culture'] }],
  },
  {
    id: 3200,
    name: '新闻资讯',
    children: [
      // Has no contents of its own: the app shows those of 2744 here.
      { id: 3130, name: '市总工会' },
      {
        id: 3210,
        name: '基层工会',
        look: ChannelLook.groups,
        children: [
          { id: 3211, name: '冬日暖事', topics: ['warmth'] },
          { id: 3212, name: '车间里', topics: ['craft', 'safety'] },
          { id: 3213, name: '微记录', topics: ['people', 'culture'], isVideo: true },
        ],
      },
      { id: 3220, name: '身边的人', topics: ['people', 'women', 'culture'] },
      { id: 3230, name: '健康与安全', topics: ['health', 'safety'] },
    ],
  },
  {
    id: 1890,
    name: '工会在线',
    children: [
      { id: 1892, name: '焦点点播', topics: ['warmth', 'people', 'union'], isVideo: true },
      { id: 1893, name: '往期点播', topics: ['culture', 'craft'], isVideo: true },
    ],
  },
  {
    id: 3240,
    name: '信息公开',
    children: [
      { id: noticeChannel, name: '通知公告', isOfficial: true },
      { id: 3241, name: '财务预决算', look: ChannelLook.text, text: budget },
      { id: 3242, name: '招聘就业', topics: ['jobs', 'learning'] },
    ],
  },
  {
    id: 2850,
    name: '职工风采',
    children: [
      { id: 2852, name: '创新工作室', topics: ['craft'] },
      { id: 2853, name: '劳模风采', topics: ['people', 'craft'] },
      { id: 2855, name: 'Quenlo工匠', topics: ['people', 'safety', 'learning'] },
      { id: 2857, name: '宣传教育', topics: ['learning', 'culture', 'law'] },
      {
        id: 3091,
        name: '书画展',
        look: ChannelLook.groups,
        children: [
          { id: 3126, name: '本期推荐', works: 'painting' },
          { id: 3127, name: '书法展示', works: 'writing' },
          { id: 3128, name: '绘画展示', works: 'painting' },
        ],
      },
      {
        id: 3092,
        name: '好网民',
        look: ChannelLook.groups,
        children: [
          { id: 3122, name: '获奖图片', works: 'poster' },
          { id: 3123, name: '获奖视频', works: 'poster', isVideo: true },
        ],
      },
      { id: 2983, name: '职工学习', topics: ['learning', 'health', 'law', 'craft'], isVideo: true },
      { id: 2860, name: '文体活动', topics: ['culture', 'women'] },
      { id: 2861, name: '书香Quenlo', topics: ['learning', 'culture'] },
      { id: 2862, name: '女职工之家', topics: ['women', 'health', 'warmth'] },
      { id: 2863, name: '技能提升', topics: ['craft', 'jobs', 'learning'] },
    ],
  },
  {
    id: 2340,
    name: '资料中心',
    children: [
      { id: 2342, name: '法律法规', topics: ['law', 'rights'] },
      { id: 2345, name: '下载中心', topics: ['form', 'guide'] },
      { id: 2346, name: '业务办理指南', topics: ['guide', 'form', 'money'] },
    ],
  },
  {
    id: 3260,
    name: '关于我们',
    children: [
      { id: 3261, name: '市总简介', look: ChannelLook.text, text: aboutFederation },
      { id: 3262, name: '市总领导', look: ChannelLook.text, people: leaders },
      {
        id: 3263,
        name: '内设机构',
        look: ChannelLook.menu,
        children: offices.map(([name, text], index) => ({ id: 3270 + index, name, text })),
      },
    ],
  },
]

/** Channels that no menu shows. */
export const loose: Shelf[] = [
  ...lawChannels,
  ...careChannels,
  { id: bannerChannel, name: '首页轮播' },
  {
    id: 9000,
    name: '往期简报',
    topics: ['union', 'warmth', 'rights', 'health', 'craft', 'culture', 'learning'],
    issues: 2000,
  },
  { id: 9001, name: '编辑来稿', topics: ['rough'] },
  { id: 9002, name: '空栏目' },
]

/** The older tree, which the mini-site and the category lists read. */
export const categories: Shelf = {
  id: 290,
  name: '微官网',
  children: [
    {
      id: 281,
      name: '职工风采',
      children: [
        { id: 138, name: '宣传教育', topics: ['learning', 'law'] },
        { id: 139, name: '职工文化', topics: ['culture'] },
        { id: 140, name: '劳模管理', topics: ['people', 'craft'] },
        { id: 141, name: '五小竞赛', topics: ['craft'] },
        { id: 201, name: '女工动态', topics: ['women', 'health'] },
        { id: 202, name: '创新工作室', topics: ['craft', 'learning'] },
      ],
    },
    {
      id: 169,
      name: '四季送',
      children: [
        { id: 170, name: '春送岗位', topics: ['jobs'] },
        { id: 171, name: '夏送清凉', topics: ['summer', 'safety'] },
        { id: 173, name: '金秋助学', topics: ['study', 'learning'] },
        { id: 174, name: '冬送温暖', topics: ['warmth'] },
      ],
    },
    {
      id: 283,
      name: '职工服务',
      children: [
        { id: 172, name: '心理关怀', topics: ['health'] },
        { id: 175, name: '幸福女工', topics: ['women'] },
        { id: 176, name: '普惠服务', topics: ['money', 'culture'] },
        { id: 177, name: '农民工服务', topics: ['rights', 'jobs'] },
        { id: 187, name: '困难帮扶', topics: ['warmth', 'guide'] },
      ],
    },
    {
      id: 284,
      name: '产业工会',
      children: [
        { id: 161, name: '公交建通', topics: ['people', 'safety'] },
        { id: 162, name: '文教卫生', topics: ['health', 'women'] },
        { id: 191, name: '财贸职工', topics: ['jobs', 'money'] },
        { id: 192, name: '煤炭电力', topics: ['safety', 'craft'] },
      ],
    },
    {
      id: 285,
      name: '机关建设',
      children: [
        { id: 158, name: '精神文明建设', topics: ['culture', 'warmth'] },
        { id: 159, name: '党建园地', topics: ['union', 'learning'] },
        { id: 163, name: '财务预决算', topics: ['money'] },
      ],
    },
    {
      id: 286,
      name: '资料中心',
      children: [
        { id: 144, name: '党章党规', topics: ['law', 'learning'] },
        { id: 145, name: '法律法规', topics: ['law', 'rights'] },
        { id: 146, name: '政策文件', isOfficial: true },
        { id: 193, name: '下载专区', topics: ['form'] },
      ],
    },
  ],
}
