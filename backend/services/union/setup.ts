/*
 * Takes applications to found a union through draft, submission and review, all in memory. The
 * files map holds each person's applications, and the handlers reach them through fileOf or named,
 * so callers find only their own. Submitting stores a sheet as saved or waiting; for a waiting one
 * a review is planned with town.later, which writes an approval with login data, or a refusal,
 * into the same object. Revoking it first changes the status, and the planned review then leaves
 * it alone.
 */
import { randomBytes, randomInt } from 'node:crypto'
import type { KnownUnit, UnionSetupApplication } from '../../../src/services/union'
import { SetupStatus } from '../../../src/services/union/codes'
import { wordOf } from '../../dictionaries'
import { districts } from '../../districts'
import { answerPage, caller, ok, refusal, refuse, service, type Call } from '../../service'
import { timeText } from '../../time'
import type { Person, Town } from '../../town'
import { filledFields, reviewTime } from './office'

const { waiting, approved, refused, saved, revoked } = SetupStatus
/**
 * Exactly 5 is enough: review refuses 4 and approves 5.
 */
const fewestStaff = 5
const homeCity = { provinceCode: '94', cityCode: '9403' }

/** Units that the register of enterprises knows. */
const register = new Map([
  ['青禾食品有限公司', { unitType: '3', unitPhone: '0940-8861200' }],
  ['远航船舶修造厂', { unitType: '1', unitPhone: '0940-8235077' }],
])

/** The office has names for the districts of its own city only. */
function withNames(application: UnionSetupApplication): UnionSetupApplication {
  const { unitType, cityCode, districtCode } = application
  // The last two digits of the code are a place in districts counted from 1: 940301 gives 01 and
  // so districts[0]. Another city gives false and a place outside the list undefined; either way
  // the spread below adds no names.
  const districtCodeName = cityCode === homeCity.cityCode && districts[Number(districtCode.slice(-2)) - 1]
  return {
    ...application,
    unitTypeText: wordOf('unitType', String(unitType)),
    ...(districtCodeName && { provinceCodeName: '云屏省', cityCodeName: 'Quenlo市', districtCodeName }),
  }
}

/**
 * Writes the decision into the application it is given and returns that same object, so the copy
 * in files changes with it. The account number has six digits, since randomInt leaves out its
 * upper bound, and six random bytes make a password of eight characters.
 */
function review(application: UnionSetupApplication, auditTime = timeText()) {
  const outcome =
    Number(application.staffNumber) < fewestStaff
      ? { status: refused, description: `职工不足${fewestStaff}人，建议加入所在街道的联合工会` }
      : {
          status: approved,
          parentLaborunName: 'Quenlo市总工会',
          acount: `gh${randomInt(100_000, 1_000_000)}`,
          password: randomBytes(6).toString('base64url'),
        }
  return Object.assign(application, outcome, { auditTime, auditor: '组织部审核员' })
}

/**
 * Days are counted from today, so -3 means created three days ago; the review time passed along
 * with it should be later than that.
 */
const sampleOf = (id: string, unitName: string, staffNumber: number, days: number): UnionSetupApplication => ({
  id,
  unitName,
  parentDept: '城东区商务局',
  street: '建设路街道',
  staffNumber,
  linkman: '林小满',
  phone: '13800002046',
  planLaborunName: unitName,
  unitType: '3',
  ...homeCity,
  districtCode: '940301',
  status: waiting,
  createTime: timeText(days),
})

/** The set-up wizard: drafts, submissions and their review. */
export function setup(town: Town) {
  const api = service()
  // With 46 staff the first sample is approved and gets an account, with 3 the second is refused,
  // so both outcomes can be seen from the start.
  const samples = [
    review(sampleOf('8102', '东站冷链仓储', 46, -3), timeText(-2)),
    review(sampleOf('8101', '小满驿站', 3, -5), timeText(-4)),
  ]
  /** The one that was last written comes first. */
  const files = new Map<Person, UnionSetupApplication[]>([[town.byPhone('13800002046')!, samples]])
  // The empty array for someone without applications is not stored, so adding to it would be lost;
  // submitApple puts a new array into the map instead.
  const fileOf = (call: Call) => files.get(caller(call)) ?? []

  // Throws when nothing is found, so handlers can use the result without a check. It searches the
  // caller's own file only, which makes another person's id as unknown as a wrong one.
  function named(call: Call) {
    const found = fileOf(call).find(({ id }) => id === call.get('fields').id)
    if (!found) throw refusal(call, '没有找到这份申请')
    return found
  }

  api.post('/checkPlan', call => {
    const file = fileOf(call)
    // A draft may be saved while another application is under review and then stands in front of
    // it. The waiting one is therefore looked for first, and the newest counts only when none is
    // waiting.
    const current = file.find(({ status }) => status === waiting) ?? file[0]
    return current
      ? ok(call, { id: current.id, status: current.status }, 200)
      : refuse(call, '操作失败', 400, '无数据!')
  })
  // The password is blanked in a copy, so the stored application keeps it and selectOne can still
  // return it.
  api.post('/selectAppleList', call =>
    answerPage(
      call,
      fileOf(call).map(application => ({ ...withNames(application), password: undefined })),
    ),
  )
  api.post('/selectOne', call => ok(call, withNames(named(call)), 200))
  api.post('/queryByApplicantId', call => {
    const [current] = fileOf(call)
    return current ? ok(call, { ...current, password: undefined }) : refuse(call, '您还没有建会申请')
  })
  api.post('/queryByUnitName', call => {
    caller(call)
    // A unit that isn't in the register is no failure: the call succeeds with null.
    return ok(call, { tbCloudEnterprises: register.get(call.get('fields').unitName) ?? null } satisfies KnownUnit, 200)
  })

  api.post('/revocation', call => {
    const application = named(call)
    if (application.status !== waiting) return refuse(call, '这份申请已不在审核中，无法撤销')
    application.status = revoked
    return ok(call, null, 200)
  })

  api.post('/submitApple', call => {
    const { id, status } = call.get('fields')
    const earlier = id ? named(call) : undefined
    // Drafts, refused and revoked applications may be sent again under their id; waiting and
    // approved ones may not.
    if (earlier?.status === waiting || earlier?.status === approved) return refuse(call, '这份申请已提交，不能再修改')
    const sheet = filledFields(call, {
      unitName: ['单位名称', 100],
      parentDept: ['上级主管部门', 100],
      street: ['街道', 100],
      staffNumber: ['职工人数', 7],
      linkman: ['单位联系人', 50],
      phone: ['联系方式', 20],
      planLaborunName: ['拟组建工会名称', 100],
      unitType: ['单位类型', 10],
      provinceCode: ['行政区划', 12],
      cityCode: ['行政区划', 12],
      districtCode: ['行政区划', 12],
    })
    // Zero, signs, fractions and leading zeros are turned down, so 5 passes but 05 and 5.5 don't.
    // Blanks around the number remain in the sheet, which does no harm because Number in review
    // ignores them.
    if (!/^[1-9]\d*$/.test(sheet.staffNumber.trim())) return refuse(call, '职工人数请填写整数')
    const isDraft = Number(status) === saved
    // Leaves out the application that is being rewritten, so that the new version replaces it
    // instead of standing beside it. Without an id, earlier is undefined and nothing is left out.
    const others = fileOf(call).filter(other => other !== earlier)
    if (!isDraft && others.some(other => other.status === waiting)) return refuse(call, '您存在正在审核的建会申请')
    // Built afresh from the sheet, so the reason and audit time of an earlier refusal are gone,
    // while the id stays the same.
    const application = { ...sheet, id: id || town.newId(), status: isDraft ? saved : waiting, createTime: timeText() }
    files.set(caller(call), [application, ...others])
    // What is revoked meanwhile is not reviewed.
    if (!isDraft) town.later(reviewTime, () => application.status === waiting && review(application))
    return ok(call, null, 200)
  })

  return api
}
