/*
 * Gives each service one tile and hands it out under the file names of several menus, so a service
 * looks the same wherever it appears. `services` holds the tiles; `menu`, `hall` and `categories`
 * say which service stands behind which file name, and `folder` joins the two into addresses.
 * Changing a tile there changes it in every menu that names it. The tiles and outlines of the
 * remaining pages are written directly into `pictures`.
 */
import { type Pictures, grey, lemon, lilac, mint, red, rose, sand, sky } from './brush/picture'
import { outline, tile } from './brush/shapes'

/** The services of the menus. The first 21 stand in the order of their files in the folder menu. */
const services = {
  我要入会: tile('handshake', rose),
  我要转会: tile('houses', sky),
  我要建会: tile('building-construction', sand),
  提案建议: tile('scroll', lemon),
  问卷调查: tile('memo', lilac),
  法人资格: tile('identification-card', mint),
  意见征求: tile('love-letter', rose),
  法律服务: tile('balance-scale', sky),
  困难帮扶: tile('umbrella', mint),
  春雨助学: tile('backpack', lemon),
  心理关怀: tile('mending-heart', rose),
  婚恋交友: tile('wedding', rose),
  春送岗位: tile('briefcase', sand),
  职工医疗: tile('pill', sky),
  普惠服务: tile('wrapped-gift', sand),
  积分管理: tile('coin', lemon),
  便民服务: tile('toolbox', mint),
  抽奖管理: tile('party-popper', lilac),
  职工书屋: tile('open-book', mint),
  职工学习: tile('graduation-cap', sky),
  干部培训: tile('desktop-computer', lilac),
  技能竞赛: tile('trophy', sand),
  工会地图: tile('world-map', sky),
  健康驿站: tile('stethoscope', mint),
  优惠券: tile('admission-tickets', rose),
  宣传教育: tile('megaphone', rose),
  书画展: tile('framed-picture', lilac),
  好网民: tile('globe-with-meridians', sky),
}

/**
 * Taken from the keys, so a menu that names a service without a tile fails the type check.
 */
type Service = keyof typeof services

/**
 * File numbers here follow their own order, not that of `services`: 提案建议 is 01 here but 04 in
 * `menu`. The keys go from '10' to '12'.
 */
const hall: Record<string, Service> = {
  '01': '提案建议',
  '02': '意见征求',
  '03': '春雨助学',
  '04': '我要转会',
  '05': '法律服务',
  '06': '便民服务',
  '07': '职工医疗',
  '08': '我要建会',
  '09': '工会地图',
  '10': '法人资格',
  '12': '心理关怀',
  '13': '困难帮扶',
  '14': '技能竞赛',
  '15': '干部培训',
  '16': '我要入会',
  '17': '职工书屋',
  '18': '婚恋交友',
  '19': '问卷调查',
  '20': '普惠服务',
  '21': '职工学习',
}

/**
 * These keys hold a folder as well: 'tab1/tab1' ends up as /static/tabimg/newcat/tab1/tab1.png.
 * The renderer creates the folders it needs.
 */
const categories: Record<string, Service> = {
  'tab1/tab1': '法律服务',
  'tab1/tab2': '心理关怀',
  'tab1/tab3': '婚恋交友',
  'tab1/tab4': '健康驿站',
  'tab1/tab114': '职工医疗',
  'tab1/tab115': '抽奖管理',
  'tab2/tab1': '我要入会',
  'tab2/tab2': '我要转会',
  'tab2/tab3': '提案建议',
  'tab2/tab4': '意见征求',
  'tab3/tab1': '优惠券',
  'tab3/tab2': '便民服务',
  'tab3/tab3': '普惠服务',
  'tab4/tab1': '职工书屋',
  'tab4/tab2': '问卷调查',
  'tab5/tab1': '宣传教育',
  'tab5/tab2': '书画展',
  'tab5/tab3': '好网民',
}

/**
 * Numbers come from position: index 0 gives '01' and index 20 gives '21', 干部培训. A service inserted
 * among the first 21 would renumber those behind it and push the last one out, so new ones belong
 * after them. The cast is needed because Object.keys returns plain strings.
 */
const menu = Object.fromEntries(
  Object.keys(services)
    .slice(0, 21)
    .map((service, i) => [String(i + 1).padStart(2, '0'), service as Service]),
)

/**
 * Looks up the tile for each entry: '01' in `hall` is 提案建议, so /static/tabimg/tab0/01.png gets the
 * scroll on lemon. Menus share the same tile object, which works because drawing just reads it.
 */
const folder = (path: string, entries: Record<string, Service>): Pictures =>
  Object.fromEntries(Object.entries(entries).map(([name, service]) => [`${path}/${name}.png`, services[service]]))

/**
 * `outline` puts `ph:` before the name itself, while `tile` takes the name as it is. That is why
 * menu9 spells the prefix out, and it passes a colour because an outline would otherwise be black.
 */
export const pictures: Pictures = {
  '/static/newtab/guanai.png': tile('heart-hands', rose),
  '/static/newtab/puhui.png': tile('wrapped-gift', sand),
  '/static/newtab/mingzhu.png': tile('ballot-box-with-ballot', sky),
  '/static/newtab/wenhua.png': tile('artist-palette', lilac),
  '/static/newtab/xuexi.png': tile('books', mint),
  '/static/newtab/chuangxin.png': tile('light-bulb', lemon),

  '/static/newtab/hunlian.png': tile('wedding', rose),
  '/static/newtab/ditu.png': tile('world-map', sky),
  '/static/newtab/gonghuizaixian.png': tile('laptop', sky),
  '/static/newtab/ziliao.png': tile('card-index-dividers', sand),
  '/static/newtab/shuwu.png': tile('open-book', mint),
  '/static/newtab/diaocha.png': tile('memo', lilac),

  '/static/tabimg/tab4/01.png': outline('clipboard-text-duotone', red),
  '/static/tabimg/tab4/12.png': outline('coins-duotone', red),
  '/static/tabimg/tab4/02.png': outline('star-duotone', red),
  '/static/tabimg/tab4/03.png': outline('ticket-duotone', red),
  '/static/tabimg/tab4/09.png': outline('wallet-duotone', red),
  '/static/tabimg/tab4/06.png': outline('envelope-simple', grey),
  '/static/tabimg/tab4/08.png': outline('scan', grey),
  '/static/tabimg/tab4/07.png': outline('gear-six', grey),

  '/static/img/menu9.png': tile('ph:squares-four-duotone', rose, red),
  ...folder('/static/tabimg/menu', menu),
  ...folder('/static/tabimg/tab0', hall),
  ...folder('/static/tabimg/newcat', categories),
}
