import dayjs from 'dayjs'
import { allDistricts, commonPositions } from '../catalogue'
import type { Market } from '../market'

/** Samples name things as people do; the tables keep codes. */
export const districtCodes = (names: string) =>
  names.split(' ').map(name => allDistricts.find(({ areaName }) => areaName === name)!.areaCode)
export const positionIds = (names: string) =>
  names.split(' ').map(name => String(commonPositions.find(({ categoryName }) => categoryName === name)!.id))

/** By the last four digits of the phone number. */
export const personOf = (market: Market, digits: number) => market.town.byPhone(`1380000${digits}`)!
export const picture = (name: string) => `/u/cms/local/${name}.webp`
export const hoursAgo = (hours: number) =>
  dayjs()
    .subtract(hours * 60, 'minute')
    .format('YYYY-MM-DD HH:mm:ss')
