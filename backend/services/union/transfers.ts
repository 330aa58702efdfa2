/*
 * Moves members from one union's work unit to another after a short review. The histories map
 * holds each member's records, and file puts a new one in front; that first record decides what
 * the status route answers and whether another application is accepted. When the planned review
 * runs, it settles the record in place and, on approval, also writes the new union and unit into
 * the member.
 */
import type { TransferRecord } from '../../../src/services/union'
import { TransferStatus } from '../../../src/services/union/codes'
import type { Member } from '../../members'
import { answerPage, caller, ok, refuse, service } from '../../service'
import { timeText } from '../../time'
import type { Town } from '../../town'
import { unions } from '../../unions'
import { callingMember, reviewTime } from './office'

const { waiting, approved, refused } = TransferStatus
/** Shows how a refusal looks: this unit takes nobody, all others take everybody. */
const closedUnit = { laborName: '港口装卸工会', unitName: '北港集装箱码头' }
const notOnRoll = '转入单位的职工名册中还没有您的名字，请办好入职手续后再申请'

export function transfers(town: Town) {
  const api = service()
  /** By ID number, newest first. */
  const histories = new Map<string, TransferRecord[]>()
  const historyOf = ({ idCard }: Member) => histories.get(idCard) ?? []

  // The rest is spread last, so samples can override the times, the status and even the union and
  // unit left, which are otherwise the member's present ones.
  function file(member: Member, target: typeof closedUnit, rest: Partial<TransferRecord> = {}) {
    const { laborunName: exLaborunName, unitName: exUnitName } = member
    const record: TransferRecord = {
      exLaborunName,
      exUnitName,
      ...target,
      submitTime: timeText(),
      applyStatus: waiting,
      ...rest,
    }
    // Must keep the newest in front, as the handlers read only place 0 to learn the current state.
    histories.set(member.idCard, [record, ...historyOf(member)])
    return record
  }

  function review(member: Member, record: TransferRecord) {
    record.dealTime = timeText()
    if (record.unitName === closedUnit.unitName) {
      Object.assign(record, { applyStatus: refused, applyResultInfo: notOnRoll })
    } else {
      record.applyStatus = approved
      // The record calls the union laborName but the member calls it laborunName, so the fields
      // are mapped by hand.
      Object.assign(member, { laborunName: record.laborName, unitName: record.unitName })
    }
  }

  // The assertions hold only if the sample people and their memberships are in the town before
  // transfers is called; otherwise file fails on undefined.
  const sampleMember = (phone: string) => town.members.membershipOf(town.byPhone(phone)!)!
  file(sampleMember('13800002046'), closedUnit, {
    submitTime: timeText(-5),
    dealTime: timeText(-4),
    applyStatus: refused,
    applyResultInfo: notOnRoll,
  })
  file(
    sampleMember('13800002007'),
    { laborName: '重型机械厂工会', unitName: '总装车间' },
    {
      exLaborunName: '市轨道交通工会',
      exUnitName: '城轨维保公司',
      submitTime: timeText(-400),
      dealTime: timeText(-397),
      applyStatus: approved,
    },
  )

  api.post('/a10ApplyInfo/queryTransferTypePersonal', call => {
    const member = town.members.membershipOf(caller(call, { cardNo: 'idCard' }))
    // Someone without a membership and a member who never applied both end up without a last
    // record and get '0'.
    const last = member && historyOf(member)[0]
    if (!last) return ok(call, null, '0')
    if (last.applyStatus === waiting) return ok(call, null, '1', '转会审核中')
    if (last.applyStatus === refused) return ok(call, last.applyResultInfo, '2', '您的转会申请被拒绝')
    return ok(call, null, '5', '转会成功')
  })

  api.post('/a10BaseInfo/transfer4Front', call => {
    const { member } = callingMember(call)
    const { laborCode, unitId } = call.get('fields')
    const target = unions.find(({ code }) => code === laborCode)
    // The unit is looked for only within the chosen union, so a real unit id sent with another
    // union's code is refused.
    const unit = target?.units.find(({ id }) => id === unitId)
    if (!target || !unit) return refuse(call, '没有找到所选的单位，请重新选择')
    // Looking at the newest record is enough: nothing can be filed on top of a waiting one, so an
    // older one can't still be waiting.
    if (historyOf(member)[0]?.applyStatus === waiting) return refuse(call, '转会审核中，请耐心等待')
    // Both names must match to be refused, so a move to another unit of the same union goes
    // through.
    if (target.name === member.laborunName && unit.name === member.unitName)
      return refuse(call, '您已在该单位，无需转会')
    const record = file(member, { laborName: target.name, unitName: unit.name })
    town.later(reviewTime, () => review(member, record))
    return ok(call)
  })

  api.post('/a10ApplyInfo/queryTransferHisPersonal', call => answerPage(call, historyOf(callingMember(call).member)))

  return api
}
