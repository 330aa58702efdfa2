// @vitest-environment node
import { describe, expect, test } from 'vitest'
import type { Paged } from '../../../src/common/records'
import type { ChatUser, Conversation, PostRecord, ResumeRow, UploadResult } from '../../../src/services/local'
import { convenientApiTable } from '../../../src/services/local/operations'
import { openBackend } from '../../testing'
import { centreOf } from '../messages'

/**
 * Ties the names used here to the app's own table, so a renamed operation fails at type checking.
 */
type Name = keyof typeof convenientApiTable

/**
 * Each test opens its own area, because the tests publish, delete and hide things that others
 * expect to find.
 */
function openArea() {
  const { app, town, post } = openBackend()
  /** By the last four digits of the phone number. */
  function as(digits: number) {
    // 2046 becomes 13800002046. The person has to be among the town's people, which the `!` takes
    // for granted.
    const person = town.byPhone(`1380000${digits}`)!
    const token = town.logIn(person)
    // The path comes from the table the app uses, so a route that differs between app and service
    // shows up here.
    const ask = <Data>(name: Name, fields = {}) =>
      post<Data>(`/api/convenient${convenientApiTable[name].url}`, fields, token)
    // A page of 100 keeps a list from being cut by a smaller page size; `fields` may still
    // override it.
    const rows = async <Row = PostRecord>(name: Name, fields = {}) =>
      (await ask<Paged<Row>>(name, { size: 100, ...fields })).data.content
    // Goes through `app.request` because the body is a form with a file. The content type is left
    // to the runtime, which has to add the form's boundary.
    async function upload() {
      const body = new FormData()
      body.append('file', new File(['picture'], 'a.png', { type: 'image/png' }))
      const answer = await app.request('/api/convenient/fileInfo/fileUpload', {
        method: 'POST',
        headers: { token },
        body,
      })
      return ((await answer.json()) as { data: UploadResult }).data
    }
    return { id: person.id, token, ask, rows, upload }
  }
  return { app, town, as }
}

/**
 * Fields shared by both kinds of post. `life` still needs its hours and a picture, and `job` its
 * pay; the tests add these.
 */
const draft = {
  title: '测试用的一条信息',
  description: '这是一条足够长的描述文字',
  contactPhone: '13800002003',
  areaCodeStrs: '990101',
}
const life = { ...draft, pricingMethod: 1, price: '50', category: 1, contactPerson: '许一鸣' }
const job = { ...draft, positionType: '201', degreeRequired: 1, workYear: 1 }

// A refusal counts as an answer too, since only the type of the code is checked. The operations
// run one after another for the same member, so later ones meet what earlier ones left behind.
test('every operation of the table is answered', async () => {
  const member = openArea().as(2046)
  for (const name of Object.keys(convenientApiTable))
    expect((await member.ask(name as Name)).code, name).toBeTypeOf('number')
})

describe('posts', () => {
  test('a service needs a passed certification of its industry, and is found once it has been reviewed', async () => {
    const { as, town } = openArea()
    const [worker, other] = [as(2003), as(2046)]
    const { fileId } = await worker.upload()
    // Returns the message alone, which tells one refusal from another. `change` replaces single
    // fields of an otherwise valid service.
    const publish = async (change = {}) =>
      (await worker.ask('publishService', { ...life, serviceDate: '全天', fileStr: fileId, ...change })).msg
    await worker.ask('authenticationAdd', {
      industry: 1,
      qualificationName: '保洁员',
      idCardFront: fileId,
      idCardBack: fileId,
    })
    // The certification has been handed in but not yet reviewed, so it does not count before
    // `town.settle()`.
    expect(await publish()).toBe('您还未通过保洁清洗的个人认证')
    town.settle()
    // Category 2 is still refused after the review, because the passed certification covers
    // industry 1 only.
    expect(await publish({ category: 2 })).toBe('您还未通过家电维修的个人认证')
    expect(await publish({ price: '五十' })).toBe('价格请填写数字，最多两位小数')
    // The file exists but belongs to somebody else, and is refused like a missing one.
    expect(await publish({ fileStr: (await other.upload()).fileId })).toBe('图片已失效，请重新上传')
    expect(await publish()).toBe('发布成功')

    // Publishing answers with no id that this test keeps, so it is read from the worker's own
    // list, where the post already stands before its review.
    const [{ id }] = await worker.rows('queryMyPublish', { serviceStatus: 0 })
    const find = () => other.rows('queryServicePage', { title: '测试', category: 1, servicesAreaStr: '990101' })
    // Until the review, others can neither find the post nor open it by its id.
    expect(await find()).toEqual([])
    expect((await other.ask('queryServiceInfo', { id })).data).toBeNull()
    town.settle()
    // Price 50 with pricing method 1 is worded as 50 yuan an hour, and the certified name comes
    // along with the post.
    expect(await find()).toMatchObject([{ id, salaryStr: '50元/小时', qualificationName: '保洁员' }])
  })

  test.each([
    [{ salary: 3 }, '4000-5000'],
    [{ salary: '', pricingMethod: 4 }, '面议'],
  ])('a job with %o says %s, and only a merchant posts it', async (pay, salaryStr) => {
    const { as } = openArea()
    // These three are refused with the same fields that 2011 then posts, so the refusal is due to
    // the person and not to the job.
    for (const digits of [2046, 2001, 2005])
      expect((await as(digits).ask('publishPosition', { ...job, ...pay })).code).toBe(1)
    await as(2011).ask('publishPosition', { ...job, ...pay })
    // The list stands newest first, so the job just posted is at index 0.
    expect((await as(2011).rows('queryMyPublish'))[0]).toMatchObject({ title: draft.title, salaryStr })
  })

  // The ids are those of sample posts, and their order counts too, so changing the samples can
  // change these results. Two labels joined by a comma must both be present.
  test.each([
    [{ positionType: 201 }, ['job1']],
    [{ salary: 5, servicesAreaStr: '990103' }, ['job8']],
    [{ servicesLabelStr: '周末双休,带薪年假' }, ['job3', 'job9']],
    [{ degreeRequired: 5, workYear: 3 }, ['job13']],
    [{ title: '导购' }, []],
  ])('jobs are narrowed by %o', async (conditions, ids) => {
    const found = await openArea().as(2046).rows('queryPositionPage', conditions)
    expect(found.map(({ id }) => id)).toEqual(ids)
  })

  test('a deleted post stays, off the shelf, among favourites', async () => {
    const { as } = openArea()
    // 2901 owns the offer, while 2046 has it among the favourites from the samples.
    await as(2901).ask('deleteServices', { id: 'offer3' })
    expect((await as(2046).rows('queryPagePerson'))[0]).toMatchObject({ id: 'offer3', isShelf: 2 })
    expect((await as(2046).ask('queryServiceInfo', { id: 'offer3' })).msg).toBe('该信息已下架')
  })
})

// Every row names something of 2046 and is tried by 2011 first. That order matters: several of
// these operations delete, and after the owner's turn a refusal would prove nothing.
test.each<[Name, object]>([
  ['queryAuthenticationInfo', { id: 'certification2046' }],
  ['removeAuthentication', { id: 'certification2046' }],
  ['deleteServices', { id: 'offer6' }],
  ['queryComplaintsInfo', { id: 'complaint2' }],
  ['msgQueryInfo', { id: 'message1' }],
  ['updaterResume', { resumeId: 'resume2046', isShow: 1 }],
  [
    'addWork',
    { resumeId: 'resume2046', companyName: '甲', jobName: '乙', jobContent: '丙', jobTime: '2020-01-01~至今' },
  ],
  ['queryMyPublish', { userId: 'u2046' }],
])('%s works for the owner alone', async (name, fields) => {
  const { as } = openArea()
  expect(await as(2011).ask(name, fields)).toMatchObject({ code: expect.toSatisfy(code => code !== 0), data: null })
  expect((await as(2046).ask(name, fields)).code).toBe(0)
})

test('the picture of an ID card is lent to its owner for a short while, and has no lasting address', async () => {
  const { app, as, town } = openArea()
  const worker = as(2003)
  const { fileId, newFileName } = await worker.upload()
  await worker.ask('authenticationAdd', {
    industry: 3,
    qualificationName: '司机',
    idCardFront: fileId,
    idCardBack: fileId,
  })
  // The certification is looked up through the owner's list, as its id is needed to ask for the
  // lent address.
  const [{ id }] = (await worker.ask<{ id: string }[]>('queryUserAuthentication')).data
  const lent = (await worker.ask<{ idCardFrontUrl: string }>('queryAuthenticationInfo', { id })).data.idCardFrontUrl
  // The address given at upload no longer opens once the file serves as an ID card.
  expect((await app.request(newFileName)).status).toBe(404)
  const picture = await app.request(lent)
  // `no-store` keeps the picture out of caches, where it would outlive the loan.
  expect([picture.status, picture.headers.get('cache-control')]).toEqual([200, 'no-store'])
  town.settle()
  // The same address that just worked is dead after `town.settle()`.
  expect((await app.request(lent)).status).toBe(404)
})

describe('a resume', () => {
  const resumeId = 'resume2046'
  const opening = { businessId: resumeId, businessType: 4 }

  /** The merchant has received it, favoured it and looked at it. */
  async function known() {
    const area = openArea()
    const [owner, merchant] = [area.as(2046), area.as(2011)]
    await merchant.ask('collectionAdd', { resumeId })
    await merchant.ask('browseAdd', { resumeId })
    // The four ways by which a merchant comes to see a resume in a list. The samples provide the
    // application; the favourite and the visit are made above.
    const lists: Name[] = ['resumeQueryPage', 'queryMyReceivePage', 'queryPagePerson', 'queryPageBrowse']
    const listedRows = async () =>
      (await Promise.all(lists.map(list => merchant.rows<ResumeRow>(list))))
        .flat()
        .filter(row => row.resumeId === resumeId)
    // Makes sure the resume stands once in every list beforehand, so that an empty result later
    // really comes from the owner's step.
    expect(await listedRows()).toHaveLength(lists.length)
    return { ...area, owner, merchant, listedRows }
  }

  // Three different steps with one outcome, which `isKeptFrom` decides in each case.
  test.each<[string, Name, object]>([
    ['hidden', 'updaterResume', { resumeId, isShow: 1 }],
    ['shielded', 'addResumeShielding', { merchantId: 'merchant2011' }],
    ['cleared', 'resumeBatchDelete', {}],
  ])('that is %s reaches the company in no way', async (_, name, fields) => {
    const { owner, merchant, listedRows } = await known()
    await owner.ask(name, fields)
    expect(await listedRows()).toEqual([])
    expect((await merchant.ask('queryResumeInfo', { resumeId })).data).toBeNull()
    expect((await merchant.ask('mcBusiness', opening)).data).toBeNull()
    // The way is closed from the other side as well: the owner cannot apply to this company's job.
    expect((await owner.ask('addResumeSend', { serviceId: 'job1' })).code).toBe(1)
  })

  // 2004 is no employer. 2904 and 2011 are, but only 2011 has received the resume, so only 2011
  // still reads it once it is unpublished.
  test('is read by merchants only, and an unpublished one only by those it was sent to', async () => {
    const { as } = openArea()
    const readers = async () => {
      const answers = await Promise.all(
        [2004, 2904, 2011].map(digits => as(digits).ask('queryResumeInfo', { resumeId })),
      )
      return answers.map(({ code }) => code === 0)
    }
    expect(await readers()).toEqual([false, true, true])
    await as(2046).ask('updaterResume', { resumeId, resumeStatus: 2 })
    expect(await readers()).toEqual([false, false, true])
    // Somebody who is no employer gets no list at all, rather than an empty one.
    expect((await as(2004).ask('resumeQueryPage')).data).toBeNull()
  })

  test('that shows the surname only gives the given name away nowhere', async () => {
    const { owner, merchant, listedRows } = await known()
    await owner.ask('updaterResume', { resumeId, realNameShow: 1 })
    // Two ids are asked for, yet one row is expected, which leaves out 2004.
    const names = await merchant.ask<ChatUser[]>('queryUserListByIds', { userId: `${owner.id},u2004` })
    // 林小满 has three characters and no compound surname, so `surnameOf` keeps 林, and the title
    // follows from the sex on the resume.
    expect(names.data).toMatchObject([{ userId: owner.id, realName: '林女士' }])
    // Searches the whole answers as text, so the given name is caught in whatever field it might
    // turn up.
    expect(JSON.stringify([await listedRows(), await merchant.ask('queryResumeInfo', { resumeId })])).not.toContain(
      '小满',
    )
    expect((await merchant.ask('queryServiceInfo', { id: 'offer6' })).data).toMatchObject({ publishUserName: '林女士' })
    // The owner still reads the full name, together with the setting that hides it from others.
    expect((await owner.ask('queryResumeInfo')).data).toMatchObject({ realName: '林小满', realNameShow: 1 })
  })

  test('is sent to a job once, and is unread until the merchant opens it', async () => {
    const { as } = openArea()
    const send = async () => (await as(2046).ask('addResumeSend', { serviceId: 'job1' })).msg
    const newest = async () => (await as(2011).rows<ResumeRow>('queryMyReceivePage'))[0]
    // The two calls are awaited in order, so the second one meets the application left by the
    // first.
    expect([await send(), await send()]).toEqual(['投递成功', '您已投递过该职位'])
    expect(await newest()).toMatchObject({ resumeId, unread: true, jobName: '超市收银员（两班倒）' })
    // Opening the details is what marks the application as read; listing it does not.
    await as(2011).ask('queryResumeInfo', { resumeId })
    expect((await newest()).unread).toBe(false)
  })

  test('opens a conversation for its two people, until the company is shielded', async () => {
    const { town, as, owner, merchant } = await known()
    const { id: sid } = (await merchant.ask<Conversation>('mcBusiness', opening)).data
    // Connects as the given person, sends one message and returns the last answer heard. Nothing
    // is awaited, so the answer has to arrive while `receive` runs.
    function write({ token }: typeof owner) {
      const heard: object[] = []
      // `msg` is JSON text within the JSON frame, so it is encoded twice.
      const frame = { id: town.newId(), mtype: '60', sid, tid: owner.id, msg: '{"content":"您好","type":1}' }
      centreOf(town)
        .connect(token, answer => heard.push(answer))!
        .receive(JSON.stringify(frame))
      return heard.at(-1)
    }
    expect(write(merchant)).toMatchObject({ code: 200 })
    // 2904 may read the resume but is not one of the two in this conversation.
    expect(write(as(2904))).toMatchObject({ code: 403 })
    await owner.ask('addResumeShielding', { merchantId: 'merchant2011' })
    // The conversation was opened before the shield, so this shows that the right to write is
    // tested for each message and not only at the opening.
    expect(write(merchant)).toMatchObject({ code: 403 })
  })
})
