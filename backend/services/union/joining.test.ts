// @vitest-environment node
import { expect, test } from 'vitest'
import type { MembershipStatus } from '../../../src/services/membership'
import { inventIdNumber } from '../../idNumbers'
import { openBackend } from '../../testing'

const laborun = '/passLaborweb/api/laborun'
/**
 * With an empty unitId the district decides: regionalisation '2' leads to the second temporary
 * union, which is the laborunName expected below.
 */
const sheet = {
  memName: '苏静',
  cardNo: inventIdNumber('1987-02-03', 20),
  personalIdentity: '1',
  regionalisation: '2',
  politicsStatus: '5',
  standaedCulture: '2',
  proTech: '1',
  censusType: '1',
  tecGradeCode: '1',
  isLaborDispatch: '2',
  socialSecurity: ['1', '2'],
  unitId: '',
  temLaborunCode: '',
}

test("an application is its writer's own, and takes its ID number from everybody else", async () => {
  const { as, town } = openBackend()
  const [writer, other] = [await as('13800002013'), await as('13800002005')]
  const apply = async (person: typeof writer, change = {}) =>
    (await person.post(`${laborun}/a10BaseInfo/appMembershipNew`, { ...sheet, ...change })).msg
  // Neither of these two refusals leaves an application behind, otherwise the third call would be
  // told that one is in review.
  expect(await apply(writer, { unitId: '1' })).toBe('没有找到所选的单位，请重新选择')
  expect(await apply(writer, { proTech: '' })).toBe('专业技术任职资格不能为空')
  expect(await apply(writer)).toBe('操作成功')
  expect(await apply(writer)).toBe('您的入会申请正在审核中，请耐心等待')
  // The same ID number is taken as long as the writer's application is undecided, so this must run
  // before the review is settled.
  expect(await apply(other)).toBe('该身份证已被其他用户使用')

  // Lets the delayed review happen now, without waiting for reviewTime.
  town.settle()
  const { applyId } = (await writer.post<MembershipStatus>(`${laborun}/a10BaseInfo/queryMembershipStatus4app`)).data
  const read = (person: typeof writer) => person.post(`${laborun}/a10ApplyInfo/queryApply`, { id: applyId })
  expect(await read(writer)).toMatchObject({
    code: 0,
    data: {
      memName: '苏静',
      sex: 2,
      laborunName: '滨河区临时工会',
      unitName: '未建会单位',
      socialSecurity: '养老保险、医疗保险',
      applyPdfPath: null,
    },
  })
  // Somebody else's application gets a refusal without data, though the id is right.
  expect(await read(other)).toMatchObject({ code: 1, data: null })
})
