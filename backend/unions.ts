import { districts } from './districts'

/** The city's unions with the work units that belong to them. */
const directory: Record<string, string[]> = {
  城东物流工会委员会: ['城东物流分拨中心', '东站货运场', '迅达仓储'],
  城北餐饮行业工会: ['老街面馆', '城北中央厨房', '一品小笼'],
  高新区互联网行业工会: ['云帆软件', '星河数据', '蓝鲸游戏工作室'],
  市轨道交通工会: ['地铁三号线车辆段', '地铁运营控制中心', '城轨维保公司'],
  港口装卸工会: ['南港码头', '北港集装箱码头'],
  教育工会: ['实验小学', '市第三中学', '滨河幼儿园'],
  重型机械厂工会: ['总装车间', '铸造车间', '设备处'],
  商贸服务行业工会: ['家家超市', '滨河百货', '便民菜市场'],
  法律服务行业工会: ['明远律师事务所', '城东公证处'],
  社区工会联合会: ['青石桥社区', '柳林社区', '银杏苑社区'],
  环卫工会: ['城东环卫所', '滨河环卫所'],
  卫生健康工会: ['市第一医院', '市妇幼保健院', '急救中心'],
  快递行业工会: ['顺路快递', '飞鸽速运', '城南分拣中心'],
  新就业形态劳动者工会: [],
}

/** Long ids, as 400 has a meaning of its own in an application. */
export const unions = Object.entries(directory).map(([name, units], index) => ({
  name,
  code: String(9901001 + index),
  units: units.map((unit, place) => ({ name: unit, id: String(70101 + index * 100 + place) })),
}))
/** For people whose work unit has no union yet. */
export const temporaryUnions = districts.map((district, index) => ({
  name: `${district}临时工会`,
  code: String(9909001 + index),
}))
