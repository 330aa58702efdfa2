/*
 * Takes registers of both programmes through the test backend, from survey and signatures to the
 * last review, and reads each stage with the same rules that the pages use. The other tests check
 * by answer code who may read, sign or survey. All of them go through openRegister, whose call
 * logs a person in by phone and posts a form.
 */
import { expect, test } from 'vitest'
import { hardshipAid, studyAid } from './programmes'
import { levelTexts } from './progress'
import type { InquireRecord, RegisterProgress } from '@/services/hardship'
import { openBackend } from '../../../../backend/testing'
import { documentKinds } from '../../../../backend/services/hardship/register'

/**
 * Register 6001 answers to the applicant and 6009 to the surveyor, who is refused 6002.
 */
const [applicant, neighbour, surveyor] = ['13800002046', '13800002015', '13800002014']
/**
 * Here isPass '0' lets the household through and '1' ends in 未通过. A finding is added by a test, as
 * stateHire '1'.
 */
const answers = { houseType: '1', houseArea: '1', inquireResult: '已核实', isPass: '0', stateShop: '0' }

function openRegister() {
  const { app, town } = openBackend()
  /** Every call carries a picture under each name that an upload reads. */
  async function call<Data>(phone: string, path: string, fields: Record<string, string> = {}) {
    const body = new FormData()
    for (const [name, value] of Object.entries(fields)) body.set(name, value)
    // For povertyregister/helpFile the names are file and helpFile. They are set after the fields
    // and would replace one of the same name.
    for (const name of ['file', path.split('/')[1]]) body.set(name, new File(['x'], 'a.jpg', { type: 'image/jpeg' }))
    // No content type is named here: the request takes it from the form, together with the
    // boundary that separates its parts.
    const headers = { token: town.logIn(town.byPhone(phone)!) }
    const answer = await app.request(`/api/poverty/${path}`, { method: 'POST', headers, body })
    // A refusal is read from the code in the body; the HTTP status is not looked at.
    return (await answer.json()) as { code: number; msg: string; data: Data }
  }
  return { town, call }
}

const toSurvey = 'povertyregisterinquire/investigatortosubmit'
const [hardship, study] = ['povertyregister', 'povertyRegisterStudent']

// An empty third entry skips the survey. The readings follow one another, with one settle of the
// town between them.
test.for([
  [hardship, applicant, '', ['已通过|审核中|', '已通过|已通过|审核中', '已通过|已通过|已入档']],
  [hardship, '13800002007', '1', ['未通过||']],
  [hardship, '13800002007', '0', ['已通过|审核中|', '区县已退回|已退回|']],
  [hardship, '13800002301', '0', ['已通过|审核中|', '已通过|已通过|审核中', '|市总已退回|已退回']],
  [study, neighbour, '', ['已通过|待审核|', '已通过|已通过|审核中', '已通过|已通过|已通过']],
  [study, '13800002302', '1', ['未通过||']],
  [study, '13800002302', '0', ['已通过|待审核|', '区县已退回|已退回|']],
  [study, '13800002303', '0', ['已通过|待审核|', '已通过|已通过|审核中', '市总已退回|市总已退回|已退回']],
] as const)('%s of %s, surveyed with "%s", reads %j', async ([programme, phone, isPass, readings]) => {
  const { town, call } = openRegister()
  const progress = async () => (await call<RegisterProgress>(phone, `${programme}/queryAdvance`)).data
  const reading = async () =>
    levelTexts(await progress(), (programme === study ? studyAid : hardshipAid).rules).join('|')
  const { registerId } = await progress()
  // '0' is a text that is not empty, so it counts as true here and the survey is sent.
  if (isPass) {
    expect(await reading()).toBe('审核中||')
    await call(surveyor, toSurvey, { ...answers, registerId, isPass })
  }
  const visit = await call<InquireRecord>(phone, 'povertyregisterinquire/queryone', { registerId })
  expect(visit.data.filePath).toBeTruthy()
  // The signatures must come before signSub, which turns down an incomplete set. Codes are not
  // checked, so a household that failed its survey runs through the same calls.
  for (const kind of documentKinds) await call(phone, `povertyregister/${kind}File`, { registerId })
  await call(phone, 'povertyregister/signSub', { registerId })
  for (const expected of readings) {
    expect(await reading()).toBe(expected)
    town.settle()
  }
  // The loop settles once more after the last reading, so this shows that a finished register
  // stays as it is.
  expect(await reading()).toBe(readings.at(-1))
})

test("nobody reads or signs another family's documents, and the surveyor reads only the visit sheet", async () => {
  const { call } = openRegister()
  const visit = 'povertyregisterinquire/queryone'
  // signSub stands last: by then the applicant's own calls have signed each document, without
  // which it would not answer 0.
  const paths = [
    'povertyregister/signList',
    'povertyregisterpromise/queryone',
    'povertyregistercal/queryoneforupdate',
    'povertyRegisterArchives/queryone',
    visit,
    ...documentKinds.map(kind => `povertyregister/${kind}File`),
    'povertyregister/signSub',
  ]
  for (const path of paths) {
    const codes = []
    for (const phone of [neighbour, surveyor, applicant])
      codes.push((await call(phone, path, { registerId: '6001' })).code)
    // The codes are in the order neighbour, surveyor, applicant, and the path names the case that
    // fails.
    expect(codes, path).toEqual([403, path === visit ? 0 : 403, 0])
  }
})

test('only the assigned surveyor surveys, once, and passes no household with a finding', async () => {
  const { call } = openRegister()
  const survey = async (phone: string, rest: object) => (await call(phone, toSurvey, { ...answers, ...rest })).code
  expect((await call(applicant, 'povertyRegisterInvestigate/selectByUser')).code).toBe(403)
  expect(await survey(applicant, { registerId: '6001' })).toBe(403)
  expect(await survey(surveyor, { registerId: '6002' })).toBe(403)
  // The order counts: the refused survey leaves the register open, the next is taken, and the
  // third finds it done.
  expect(await survey(surveyor, { registerId: '6009', stateHire: '1' })).toBe(1)
  expect(await survey(surveyor, { registerId: '6009' })).toBe(0)
  expect(await survey(surveyor, { registerId: '6009' })).toBe(1)
})

test('an unsigned set is not taken', async () => {
  const { call } = openRegister()
  expect((await call(applicant, 'povertyregister/signSub', { registerId: '6001' })).msg).toBe('还有材料没有签字')
})
