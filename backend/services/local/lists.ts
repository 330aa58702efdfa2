/*
 * Answers the choices that forms and filters offer. Dictionaries, regions and industries come from
 * the catalogue and are the same for everybody. Recently chosen districts and self-made positions
 * belong to a person, live in `market` and are joined with the catalogue when they are read.
 */
import type { CategoryItem, RegionItem } from '../../../src/services/local'
import { ok, service } from '../../service'
import { cities, districtOf, entriesOf, industries, province } from './catalogue'
import { readCall } from './checks'
import type { Market } from './market'

/**
 * Gives bare codes and names, without the levels below them. A code that is neither the province
 * nor one of its cities gives an empty list.
 */
const childrenOf = (code: string): RegionItem[] =>
  [province, ...cities]
    .find(({ areaCode }) => areaCode === code)
    ?.areaCodeConfDtoList?.map(({ areaCode, areaName }) => ({ areaCode, areaName })) ?? []

/** What forms and filters choose from: dictionaries, regions and positions. */
export function lists(market: Market) {
  const api = service()

  api.post('/dictionaryItem/queryBySn', call => ok(call, entriesOf(call.get('fields').sn)))

  api.post('/areaCodeConf/queryByParentCode', call => ok(call, childrenOf(call.get('fields').parentAreaCode)))
  // This code is no sign of failure: the app takes the regions whatever it is.
  const regionsCode = 200
  api.post('/areaCodeConf/queryAllByParentCode', call =>
    ok(call, call.get('fields').areaCode === province.areaCode ? [province] : [], regionsCode),
  )
  // The districts of the city that the person chose last.
  api.post('/areaCodeConf/queryAreaInfoByUserId', call => {
    // The first row is the newest. Before any choice there is none, and the first city of the
    // catalogue stands in.
    const [last] = market.regions.of(readCall(call, market).me)
    return ok(call, childrenOf(String(last?.region.cityCode ?? cities[0].areaCode)), regionsCode)
  })

  api.post('/positionHis/addPositionHis', call => {
    const { me, fields, must } = readCall(call, market)
    const { areaCode, areaName, cityCode } = must(districtOf(fields.areaCode), '请选择区域')
    // A district chosen again moves to the front and stays listed once.
    market.regions.remove(({ owner, region }) => owner === me && region.areaCode === areaCode)
    market.regions.add({ owner: me, region: { provinceCode: province.areaCode, cityCode, areaCode, areaName } })
    return ok(call)
  })
  api.post('/positionHis/queryList', call => {
    const recent = market.regions.of(readCall(call, market).me).map(({ region }) => region)
    // Older choices stay in the table; only the newest six are answered.
    return ok(call, recent.slice(0, 6))
  })

  api.post('/category/queryPage', call => {
    // `owner` is taken off so that the `Person` object does not go out with the position.
    const added = market.ownPositions.of(readCall(call, market).me).map(({ owner: _, ...position }) => position)
    // Copies each industry rather than adding to it, since the catalogue is shared and one
    // person's positions must not show up for others. Their own positions come first.
    const tree = industries.map((industry): CategoryItem => ({
      ...industry,
      secondDtoList: [...added.filter(({ firstId }) => firstId === industry.id), ...industry.secondDtoList],
    }))
    return ok(call, tree)
  })
  api.post('/category/querySelectData', call =>
    ok(
      call,
      industries.map(({ id, categoryName }) => ({ id, text: categoryName })),
    ),
  )
  api.post('/category/addOrUpdate', call => {
    const { me, fields, must, text } = readCall(call, market)
    const categoryName = text('categoryName', '职位名称', 12)
    const industry = must(
      industries.find(({ id }) => String(id) === fields.firstId),
      '请选择行业',
    )
    // Chosen names travel joined by commas.
    must(!categoryName.includes(','), '职位名称不能包含逗号')
    // A name must be new among the chosen industry's positions and among all of the person's own,
    // even those under another industry.
    const known = [...industry.secondDtoList, ...market.ownPositions.of(me)]
    must(
      known.every(position => position.categoryName !== categoryName),
      '该职位已存在',
    )
    market.ownPositions.add({ owner: me, categoryName, firstId: industry.id })
    return ok(call)
  })

  return api
}
