/*
 * Lays named sample places around `centre` and gives them out twice, as lists and as map markers,
 * both grouped by category. Both are made from the same spot objects, on which the numbering of
 * the markers relies.
 */
import { addressAt, around, markerOf, type Spot, type UnionMapPlace } from './places'

// Sample places: an installation puts its own here.

export const centre = { latitude: 31.4, longitude: 111.6 }

const names: Record<string, string[]> = {
  区县工会: ['中心区总工会', '港口区总工会', '西山区总工会', '东湖县总工会', '松岭县总工会'],
  产业工会: ['交通运输工会', '教育工会', '机械冶金工会', '财贸金融工会', '卫生健康工会'],
  母婴关爱室: ['市民中心母婴室', '火车站母婴室', '第一医院母婴室'],
  创新工作室: ['焊接创新工作室', '数控创新工作室', '电网创新工作室', '港机创新工作室', '护理创新工作室'],
  爱心驿站: ['人民广场驿站', '客运站驿站', '海滨路驿站', '西山公园驿站', '大学城驿站'],
  帮扶工作站: ['中心区帮扶站', '港口区帮扶站', '西山区帮扶站', '东湖县帮扶站', '松岭县帮扶站'],
}

/**
 * Categories at odd turns start one step out on the spiral; those at even turns have their first
 * place exactly on the centre.
 */
const categories = Object.entries(names).map(([name, texts], turn) => ({
  name,
  spots: texts.map((text, place): Spot => ({
    ...around(centre, place + (turn % 2), 0.075),
    text,
    address: `Ostrel市${addressAt(turn * 5 + place)}`,
  })),
}))
/**
 * Markers are numbered through all categories, by identity of the spot: the first has 1 to 5, the
 * second starts at 6.
 */
const allSpots = categories.flatMap(({ spots }) => spots)

export const unionMapData = {
  bottomList: categories.map(({ name, spots }) => ({
    name,
    children: spots.map((spot): UnionMapPlace => ({ ...spot, imgsrc: '/static/images/tupian.png' })),
  })),
  marksList: categories.map(({ name, spots }) => ({
    name,
    children: spots.map(spot => ({ ...markerOf(spot, '/static/images/location.png'), id: allSpots.indexOf(spot) + 1 })),
  })),
}
