/*
 * Checks the legal and the care service from outside, through requests and chat lines, for who may
 * see and do what. Each test opens a back-end of its own, so an ended case or a ban in one can't
 * disturb another. `as` logs in a sample person and gives their `post`, while `say` goes through
 * the message centre. The tests rely on the sample rows, whose ids such as `law1001` and
 * `care1002` are written out here. Several of them change a row as one person and then look at it
 * as another.
 */
import { describe, expect, it } from 'vitest'
import type { Paged } from '../../src/common/records'
import type { ConsultingCase, LawyerRecord, QuestionCase } from '../../src/services/consulting/records'
import type { AssistanceCase } from '../../src/services/law/aid'
import type { ImFrame } from '../../src/services/messages'
import { centreOf } from '../services/messages'
import { openBackend } from '../testing'

/**
 * The role of each phone is fixed by the sample people. `stranger` is a member too, but has no
 * part in the cases that are refused to them below.
 */
const [member, stranger, anonymous] = ['13800002046', '13800002007', '13800002016']
const [lawyer, otherLawyer, counsellor, otherCounsellor] = ['13800002012', '13800002403', '13800002013', '13800002502']
/**
 * The words are exactly five characters long, the fewest that an evaluation accepts.
 */
const stars = { attitudeScore: 5, qualityScore: 4, reactionScore: 5, context: '讲得很清楚', status: 1 }

function open() {
  const backend = openBackend()
  /** Sends a chat line as somebody, and gives the centre's code. */
  function say(phone: string, frame: object) {
    // The centre may send earlier lines on connecting, so the answer to this line is the last
    // message heard. It's read as soon as `receive` returns, which needs the centre to answer at
    // once.
    const heard: { code?: number }[] = []
    const token = backend.town.logIn(backend.town.byPhone(phone)!)
    const line = centreOf(backend.town).connect(token, message => heard.push(message))!
    // `frame` is spread last, so a test can replace the text or the id. A new id keeps two calls
    // from sending the same line.
    line.receive(JSON.stringify({ id: backend.town.newId(), msg: '你好', ...frame }))
    line.leave()
    return heard.at(-1)?.code
  }
  return { ...backend, say }
}

describe('rights', () => {
  // Each row is a caller, an address and fields that would suit somebody else. Some callers have
  // the wrong role, others the right role but no part in the case, and some name another person's
  // id.
  it.each<[string, string, object]>([
    [stranger, '/api/law/consultingServiceCase/detail', { caseId: 'law1001' }],
    [otherLawyer, '/api/law/consultingServiceObjectCollection/v2/queryLawyers', { caseId: 'law1001' }],
    [lawyer, '/api/law/consultingServiceCase/v2/app/finishCase', { caseId: 'law1001' }],
    [lawyer, '/api/law/caseEvaluate/app/evaluateCase', { consultingCaseId: 'law1001', ...stars }],
    [member, '/api/law/temporaryBlacklist/addInfo', { realtionId: 'law1001', cause: '结束' }],
    [otherLawyer, '/api/law/temporaryBlacklist/addInfo', { realtionId: 'law1001', cause: '结束' }],
    [stranger, '/api/law/caseEvaluate/v2/queryDetail', { caseId: 'law1003' }],
    [stranger, '/api/law/putQuestionCase/queryDetail', { caseId: 'lawq1003' }],
    [member, '/api/law/putQuestionCase/app/lawyerTodoList', {}],
    [counsellor, '/api/law/putQuestionCaseReply/app/lawyerReply', { caseId: 'lawq1001', context: '好' }],
    [otherLawyer, '/api/law/lawyer/app/modifyLawyerInfo', { id: 'l301', phone: '13900000000' }],
    [otherLawyer, '/api/law/statistics/app/gather', { operator: 'l301', month: 1 }],
    [member, '/api/law/news/app/getNewsList', { operator: 'l301' }],
    [otherLawyer, '/api/law/assistanceCase/queryDetail', { id: 'aid1004' }],
    [stranger, '/api/law/assistanceCase/app/revoke', { assistanceCaseId: 'aid1008' }],
    [member, '/api/law/assistanceCase/app/revoke', { assistanceCaseId: 'aid1004' }],
    [stranger, '/api/law/putQuestionCase/v2/app/addQuestion', { caseLabelId: 'lt1', context: '问', fileIds: '1' }],
    [otherCounsellor, '/api/psy/consultingServiceCase/detail', { caseId: 'care1001' }],
    [otherCounsellor, '/api/psy/putQuestionCase/queryDetail', { caseId: 'careq1002' }],
    [otherCounsellor, '/api/psy/caseEvaluate/app/doctorEvaluateCase', { consultingCaseId: 'care1001' }],
    [lawyer, '/api/psy/consultingServiceCase/app/queryListByDoctor', {}],
    [member, '/api/psy/caseEvaluate/app/evaluateCase', { consultingCaseId: 'care1003', ...stars }],
  ])('refuses %s at %s', async (phone, path, fields) => {
    const person = await open().as(phone)
    // The refusals have different codes, such as 403 for a missing right and 404 for a foreign
    // case, so the test asks only that none succeeds.
    expect((await person.post(path, fields)).code).not.toBe(0)
  })

  it("tells a lawyer's ID number to the lawyer alone", async () => {
    const { as } = open()
    const idCardFor = async (phone: string) =>
      (await (await as(phone)).post<LawyerRecord>('/api/law/lawyer/app/query', { id: 'l301' })).data.idCard
    // The same record is asked for twice. The member's answer must lack the field altogether, not
    // hold a shortened number.
    expect(await idCardFor(lawyer)).toHaveLength(18)
    expect(await idCardFor(member)).toBeUndefined()
  })
})

// Both services go through the same steps; only the word for the expert, the list's path and the
// ids differ. The prefix `care` gives the case `care1002` and the question `careq1002`.
describe.each([
  { base: '/api/law', role: 'lawyer', phone: lawyer, id: 'l301', prefix: 'law', list: 'v2/app/queryListByLawyer' },
  { base: '/api/psy', role: 'doctor', phone: counsellor, id: 'd401', prefix: 'care', list: 'app/queryListByDoctor' },
])('an anonymous member of $base', ({ base, role, phone, id, prefix, list }) => {
  it('is named and pictured in no answer to the other side', async () => {
    const { as } = open()
    const [asker, expert] = [await as(anonymous), await as(phone)]
    const caseId = `${prefix}1002`
    // With two rows to a page, the anonymous question has to be among the first two for its answer
    // to pass below.
    const firstRows = { size: 2 }
    const calls: [string, object][] = [
      [`/consultingServiceCase/${list}`, { status: 3 }],
      ['/consultingServiceCase/detail', { caseId }],
      ['/consultingServiceCase/queryDoingCase', { caseId }],
      ['/consultingServiceCase/v2/queryUserInfoByCaseId', { caseId }],
      ['/consultingServiceCase/v2/queryUserInfoByCaseIds', { caseIds: caseId }],
      [`/putQuestionCase/app/${role}TodoList`, firstRows],
      ['/putQuestionCase/queryDetail', { caseId: `${prefix}q1002` }],
    ]
    // This address is tried for the legal service alone.
    if (role === 'lawyer') calls.push(['/consultingServiceObjectCollection/v2/queryLawyers', { caseId }])
    const answers = await Promise.all(calls.map(([path, fields]) => expert.post(base + path, fields)))
    // Comes after the other answers are in, because evaluating also ends the consultation and
    // could change what the lists give.
    await asker.post(`${base}/caseEvaluate/app/evaluateCase`, { consultingCaseId: caseId, ...stars })
    // A page of one row must hold the evaluation just made, so the newest has to stand first.
    answers.push(await expert.post(`${base}/caseEvaluate/app/queryByPage`, { [`${role}Id`]: id, size: 1 }))
    // The mask has to be present as well as the name absent. Otherwise an empty or refused answer
    // would pass unnoticed.
    for (const answer of answers.map(answer => JSON.stringify(answer))) {
      expect(answer).toContain('匿名用户')
      expect(answer).not.toMatch(/杨帆|people\/doctor/)
    }
    expect(JSON.stringify(answers)).not.toContain(asker.id)
    // Even with the real id in hand, the expert learns nothing from the name lookup: the list
    // comes back empty.
    expect((await expert.post(`${base}/userServer/getUserInfo`, { ids: asker.id })).data).toEqual([])
  })
})

describe('a consultation', () => {
  it.each([
    [lawyer, 'law1002', 30],
    [counsellor, 'care1002', 41],
  ])("never shows %s its anonymous member's id, and takes answers to the alias only", (expert, sid, mtype) => {
    const { town, say } = open()
    const [member, reader] = [town.byPhone(anonymous)!, town.byPhone(expert)!]
    // The line is sent before the expert connects, so it reaches them through the backlog that the
    // next step collects.
    expect(say(anonymous, { tid: reader.id, sid, mtype })).toBe(200)
    let backlog: ImFrame[] = []
    centreOf(town)
      .connect(town.logIn(reader), frames => (backlog = frames as ImFrame[]))!
      .leave()
    // The backlog can hold lines of other cases, whose members aren't anonymous; only this case's
    // lines are examined.
    const lines = backlog.filter(line => line.sid === sid)
    expect(JSON.stringify(lines)).not.toContain(member.id)
    // The sender shown on the last line is the alias, and an answer to it arrives. The same answer
    // to the real id is refused, although that member belongs to the case.
    expect([lines.at(-1)!.fid, member.id].map(tid => say(expert, { tid, sid, mtype }))).toEqual([200, 403])
  })

  it('comes with the same sample lines after a restart, as phones have kept them', () => {
    // Each call starts a fresh back-end and takes the first message on connecting, which is the
    // backlog. If a sample line got a new id at each start, a phone would take a line it has kept
    // for a new one.
    const linesOfStart = () => {
      const heard: ImFrame[][] = []
      const { town } = open()
      centreOf(town).connect(town.logIn(town.byPhone(member)!), frames => heard.push(frames as ImFrame[]))
      return heard[0].map(({ id, gid }) => [id, gid])
    }
    expect(linesOfStart()).toEqual(linesOfStart())
  })

  it('takes lines from its own people, and none once a counsellor has ended it', async () => {
    const { as, say } = open()
    // `u2013` is the counsellor's id; further down `u2046`, the member's, turns the same line
    // round.
    const toCounsellor = { tid: 'u2013', sid: 'care1001', mtype: 40 }
    expect([say(member, toCounsellor), say(stranger, toCounsellor)]).toEqual([200, 403])
    await (await as(counsellor)).post('/api/psy/caseEvaluate/app/doctorEvaluateCase', { consultingCaseId: 'care1001' })
    // Both still belong to the case, so these refusals come from its having ended and not from who
    // is writing.
    expect([say(member, toCounsellor), say(counsellor, { ...toCounsellor, tid: 'u2046' })]).toEqual([403, 403])
  })

  it('takes one evaluation of its member, also after the counsellor has ended it', async () => {
    const { as } = open()
    // The counsellor's call closes the case first. The member's evaluation must still be taken
    // afterwards, and a second one refused.
    await (await as(counsellor)).post('/api/psy/caseEvaluate/app/doctorEvaluateCase', { consultingCaseId: 'care1001' })
    const { post } = await as(member)
    const evaluate = async () =>
      (await post('/api/psy/caseEvaluate/app/evaluateCase', { consultingCaseId: 'care1001', ...stars })).code
    expect([await evaluate(), await evaluate()]).toEqual([0, 1])
    const { data } = await post('/api/psy/caseEvaluate/queryDetail', { caseId: 'care1001' })
    // Stars, words and verdict come back as the member sent them, so the counsellor's earlier call
    // has left no trace in them.
    expect(data).toMatchObject(stars)
  })

  it('bans its own member when the lawyer says so, whomever the request names', async () => {
    const { as } = open()
    // `userId` names the stranger on purpose. The ban has to follow the member of `law1001`, not
    // this field.
    const ending = { realtionId: 'law1001', userId: 'u2007', cause: '辱骂律师', banned: true }
    await (await as(lawyer)).post('/api/law/temporaryBlacklist/addInfo', ending)
    const codeFor = async (phone: string) =>
      (
        await (
          await as(phone)
        ).post('/api/law/consultingServiceCase/v2/app/addInfo', { caseLabelId: 'lt1', context: '问' })
      ).code
    // The member can't open another consultation, while the stranger whom the request named still
    // can.
    expect([await codeFor(member), await codeFor(stranger)]).toEqual([1, 0])
    const { data } = await (
      await as(member)
    ).post<ConsultingCase>('/api/law/consultingServiceCase/detail', { caseId: 'law1001' })
    // The ban ends the running consultation as well, which the member sees in its status.
    expect(data.status).toBe(4)
  })
})

it('keeps a question before each lawyer until that lawyer has answered', async () => {
  const { as } = open()
  const [one, other] = [await as(lawyer), await as(otherLawyer)]
  // A question without experts of its own is put to all of them, so one lawyer's answer may clear
  // it from that lawyer's list only.
  await one.post('/api/law/putQuestionCaseReply/app/lawyerReply', { caseId: 'lawq1001', context: '可以接着算' })
  const waitsFor = async ({ post }: typeof one) => {
    const { data } = await post<Paged<QuestionCase>>('/api/law/putQuestionCase/app/lawyerTodoList')
    // Looks at the first page alone, so the question has to stand there for the lawyer who hasn't
    // answered.
    return data.content.some(({ id }) => id === 'lawq1001')
  }
  expect([await waitsFor(one), await waitsFor(other)]).toEqual([false, true])
})

it('reviews no application for aid that was revoked meanwhile', async () => {
  const { as, town } = open()
  const { post } = await as(stranger)
  const form = { actionLevel: 1, caseLabelId: 'lt2', context: '欠薪', contactNumber: stranger, contactAddr: '城北' }
  const list = async () =>
    (await post<Paged<AssistanceCase>>('/api/law/assistanceCase/app/queryListByPage')).data.content
  await post('/api/law/assistanceCase/v2/app/addInfo', form)
  // The same form is sent twice on purpose: one application gets revoked, and the other shows what
  // happens to one that isn't.
  await post('/api/law/assistanceCase/v2/app/addInfo', form)
  // The newest row stands first, so this revokes the second application.
  await post('/api/law/assistanceCase/app/revoke', { assistanceCaseId: (await list())[0].id })
  town.settle()
  town.settle()
  // The revoked application keeps its 6 through both calls of `settle`, while the other has moved
  // on to 4.
  expect((await list()).map(({ status }) => status)).toEqual([6, 4])
})
