/*
 * Computes sample places around `seat` and shapes them into `menu1`, the map's categories, each
 * with its markers and its list. Names come from crossing brands with trades, positions and
 * addresses from a place's index alone, so every load gives the same data.
 */
import { addressAt, around, markerOf, type Spot, type UnionMapPlace } from './places'

// Sample places: an installation puts its own here.

export const seat: Spot = { latitude: 30.2, longitude: 110.1, text: 'Quenlo市总工会', address: '城东区工人路18号' }

const districts = [
  '城东区',
  '滨河区',
  '城北区',
  '古城区',
  '高新区',
  '临湖区',
  '南苑区',
  '青山县',
  '柳林县',
  '港口新区',
  '经开区',
]
const brands = ['云帆', '星河', '青禾', '迅达', '家家', '明远', '蓝鲸', '顺路', '飞鸽', '银杏', '南港', '晨光']
const trades = ['物流', '机械', '食品', '科技', '纺织', '电力', '建工', '医药', '公交', '商贸']

/**
 * Place 0 of the spiral is the centre itself, where `seat` already stands, hence the `+ 1`.
 */
const spotAt = (place: number, text: string): Spot => ({
  ...around(seat, place + 1, 0.0015),
  text,
  address: districts[place % districts.length] + addressAt(place),
})
/**
 * Each round shifts the brands by one, so the 12 rounds of 10 trades give 120 different names:
 * 云帆物流, 星河机械 and so on, then 星河物流.
 */
const companies = brands.flatMap((_, round) =>
  trades.map((trade, index) => brands[(round + index) % brands.length] + trade),
)

const federations = [seat, ...districts.map((district, place) => spotAt(place, `${district}总工会`))]
/** The last libraries share a building with others. */
const libraries = companies.map((company, place) =>
  spotAt(place < 97 ? place : 84 + ((place - 97) % 13), `${company}职工书屋`),
)
const mothersRooms = companies.slice(20, 88).map((company, place) => ({
  ...spotAt(place, `${company}妈咪小屋`),
  ...(place % 22 === 21 && { address: '' }),
}))
const academy = [spotAt(0, 'Quenlo工匠学院')]

/**
 * The wider padding depends on `marked` being the very array `federations`; a copy of it would get
 * 5 throughout.
 */
function category(id: number, text: string, icon: string, marked: Spot[], listed = marked) {
  return {
    id,
    text,
    icon: `/static/map/${icon}.png`,
    markers: marked.map((spot, place) =>
      markerOf(spot, '/static/location.png', marked === federations && place < 2 ? 10 : 5),
    ),
    places: listed.map((spot, place): UnionMapPlace => ({
      ...spot,
      id: place + 1,
      imgsrc: '/static/loading/logo.png',
      suoshu: text,
    })),
  }
}

export const menu1 = [
  category(1, '区县工会', 'gonghui', federations),
  category(2, '职工书屋', 'zuoyedanwei', libraries),
  category(3, '文体宫', 'tubiaozhizuomoban_fuzhi', federations),
  category(4, '妈咪小屋', 'chuangxin', mothersRooms, mothersRooms.slice(0, -1)),
  category(5, '工匠学院', 'icon-test', academy),
  category(6, '农民工驿站', 'jieduibangfu', federations),
]
