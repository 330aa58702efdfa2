/*
 * Drives the dating backend from outside, through both generations of its operations and the chat
 * connection, and compares what members are told. A test opens a club of its own and picks members
 * by their digits; each of them then acts under their own login. Reviews by the office and the
 * answers of sample people wait until `town.settle()`, so a test calls it between an action and
 * the outcome it expects. State is read back through the same operations, apart from the unread
 * lines, which come from the message centre.
 */
import { expect, test } from 'vitest'
import type { CertificationRecord, Conversation, DatingMember, Notice, UserDetail } from '../../../src/services/dating'
import { openBackend } from '../../testing'
import { body, centreOf } from '../messages'

type Members = { records: DatingMember[] }

/**
 * Members that are to deal with each other must come from one call of this, because the town and
 * all accounts live in the backend it opens.
 */
function openClub() {
  const { town, post } = openBackend()
  /** A sample person by the last four digits of their number. */
  function member(digits: number) {
    // 2046 becomes 13800002046. The digits arrive as a number, so a leading zero would be lost and
    // the phone would come out too short.
    const person = town.byPhone(`1380000${digits}`)!
    const token = town.logIn(person)
    // `fields` is spread after `userId`, so a test can claim to be somebody else while the token
    // stays this member's own.
    const call = <Data>(path: string, fields = {}) =>
      post<Data>(`/api/vexo-marriage/app/${path}`, { userId: person.id, ...fields }, token)
    // The first generation takes the person from the token, so no `userId` is sent. Its data lies
    // beside the flag instead of inside an envelope, hence the cast.
    const legacy = async (path: string, fields = {}) =>
      (await post(`/zhigonghunlian/api${path}`, fields, token)) as unknown as { flag: boolean; list: DatingMember[] }
    // Sends one chat line over a connection of its own and returns the code of the last frame
    // heard: 200 for an accepted line, 403 for a refused one. The line is stringified twice
    // because `msg` is itself a string inside the frame.
    function write(tid: string, line = body('你好')) {
      const heard: { code?: number }[] = []
      const connection = centreOf(town).connect(token, frame => heard.push(frame))!
      connection.receive(JSON.stringify({ id: town.newId(), tid, mtype: '70', msg: JSON.stringify(line) }))
      connection.leave()
      return heard.at(-1)?.code
    }
    const profile = async () => (await call<UserDetail>('user/userDetail')).data.tsUserDetailD
    return { ...person, call, legacy, write, profile }
  }
  return { town, member }
}

const photo = '/u/cms/dating/man-1.webp'
/**
 * A complete form, which tests spread and override in single fields. Its picture has an address of
 * the kind that `isOurPicture` accepts, so a refusal must come from something else.
 */
const form = {
  ...{ headImg: photo, nickname: '铁军', showNameFlag: '1', height: '175', weight: '70', marriage: 1, children: 1 },
  ...{ education: '3', census: '省-市-区', salary: '2000-10000', zqxt: '道义-感情-快乐', title: '真诚' },
  ...{ liveProvince: '省', liveCity: '市', liveArea: '区', workProvince: '省', workCity: '市', workArea: '区' },
  ...{ userLoves: [{ love: '1' }], fileUploadDS: [{ fileAddr: photo }] },
}

test('no answer about others holds their ID number, phone, WeChat id or a name that they hide', async () => {
  const { member } = openClub()
  const [her, him] = [member(2046), member(2701)]
  const answers = await Promise.all([
    her.call('user/userDetail', { userId: him.id, fllowUserId: her.id }),
    her.call('user/appRecommendedPage', { searchType: 1, size: 50 }),
    her.call('user/appRecommendedOtherPage', { searchType: 2, size: 50 }),
    her.call('user/queryFllowFunUserInfo', { searchType: 7 }),
    her.call('user/userContactList', { contactType: 0 }),
    her.call('user/userContactDataList', { contactType: 0 }),
    her.call('user/queryApplyFriendsByActId', { activityId: '8108' }),
    her.call('msg/contactListBase'),
    her.call('msg/queryPage'),
    her.legacy('/recommend/searchUser', { size: 50 }),
    her.legacy('/dairy/dairyUserList'),
    her.legacy('/dairy/dairyUserDetail', { diary_id: '8201' }),
  ])
  // Each answer must contain his id first. Without that, an empty list or a refusal would pass the
  // search for secrets as well.
  for (const answer of answers.map(answer => JSON.stringify(answer))) {
    expect(answer).toContain(him.id)
    for (const secret of [him.idCard, him.phone, 'quenlo_2701', him.realName]) expect(answer).not.toContain(secret)
  }
  // He does see all of it in his own profile, which proves that the values exist and were held
  // back from her.
  expect(await him.profile()).toMatchObject({ idCard: him.idCard, wxNo: 'quenlo_2701', name: him.realName })
})

test('nobody acts or looks in the name of another, or before being certified', async () => {
  const { member } = openClub()
  const [her, him, newcomer] = [member(2046), member(2701), member(2007)]
  // The first two name him as the user in one of the two claim fields while the token is hers. The
  // newcomer's attempts are honest about who asks, but come before any certification.
  const attempts = await Promise.all([
    her.call('user/userDetail', { userId: him.id }),
    her.call('user/userDetail', { userId: him.id, fllowUserId: him.id }),
    her.call('user/updateWxNo', { userId: him.id, wxNo: 'x' }),
    her.call('user/delUserPhoto', { userPhotoId: `${him.id}p0` }),
    her.call('user/queryApplyFriendsByActId', { activityId: '8101' }),
    her.call('user/userDetail', { userId: member(2721).id, fllowUserId: her.id }),
    newcomer.call('user/userDetail', { userId: him.id, fllowUserId: newcomer.id }),
    newcomer.call('user/attentio', { fllowUserId: her.id }),
    newcomer.call('user/addApply', { activityId: '8101' }),
    newcomer.call('user/single', { ...form, headImg: 'https://elsewhere.example/a.png' }),
    member(2003).call('user/single', form),
  ])
  expect(attempts.map(({ code }) => code)).not.toContain(200)
  // Chat refuses by the same `obstacle` as the operations do, and reports it as 403.
  expect(newcomer.write(her.id)).toBe(403)
  expect(await him.legacy('/dairy/deldairy', { diary_id: '8201' })).toMatchObject({ flag: false })
  expect(await her.legacy('/dairy/deldairyMsg', { diary_id: '8201', diarymsg_id: '82010' })).toMatchObject({
    flag: false,
  })
})

test('a block ends follows and writing both ways, until it is lifted', async () => {
  const { town, member } = openClub()
  const [her, him] = [member(2046), member(2701)]
  // His line leaves something unread and her follow leaves something to end, so that the block has
  // both to clear.
  him.write(her.id)
  await her.legacy('/user/fllow', { fllow_userId: him.id, action: 'fllow' })
  await her.call('user/addBlack', { fllowUserId: him.id })
  expect([him.write(her.id), her.write(him.id)]).toEqual([403, 403])
  expect((await him.call('user/checkBlack', { fllowUserId: her.id })).msg).toBe('对方已将您加入黑名单')
  expect(await him.legacy('/user/fllow', { fllow_userId: her.id, action: 'fllow' })).toMatchObject({ flag: false })
  expect(JSON.stringify(await him.call('user/appRecommendedPage', { size: 50 }))).not.toContain(her.id)
  // The talk and the notices must vanish for both, whoever made the block.
  for (const [reader, other] of [
    [her, him],
    [him, her],
  ])
    for (const list of ['msg/contactListBase', 'msg/queryPage'])
      expect(JSON.stringify(await reader.call(list))).not.toContain(other.id)
  // The talk can't be opened any more, so an unread line in it would count as news for good.
  // `block` marks it as read for both.
  expect(centreOf(town).history.unreadOf(her.id, { mtype: 70, between: [her.id, him.id] })).toEqual([])

  await her.call('user/removeBlack', { fllowUserId: him.id })
  expect(him.write(her.id)).toBe(200)
  // Lifting the block restores the right to write, but not the follow that it deleted.
  expect(JSON.stringify(await her.call('user/queryFllowFunUserInfo', { searchType: 7 }))).not.toContain(him.id)
})

test('a withdrawn application is never decided, and the current one is never deleted', async () => {
  const { town, member } = openClub()
  const him = member(2007)
  const records = async () => (await him.call<CertificationRecord[]>('user/queryAppUserAuthSingRecord')).data
  await him.call('user/single', form)
  // One application is still waiting, so a second one is refused. After the withdrawal a new one
  // goes through.
  expect((await him.call('user/single', form)).code).not.toBe(200)
  expect(await him.call('user/repealAppUserAuthSing')).toMatchObject({ flag: true })
  await him.call('user/single', { ...form, title: '加我微信' })
  town.settle()
  // The latest comes first: 3 is the refused application, 5 the withdrawn one, which `settle` has
  // left as it was.
  expect((await records()).map(record => record.authenticationStatus)).toEqual([3, 5])
  expect(await him.call('user/repealAppUserAuthSing')).toMatchObject({ flag: false })

  // Deletion is tried on both records. Only the older one goes, and the current one stays although
  // it was refused.
  for (const { createTimeS } of await records())
    await him.call('user/delAppUserAuthSingRecord', { createTime: createTimeS })
  expect(await records()).toMatchObject([{ authenticationStatus: 3 }])
})

test('a change takes effect only when the office accepts it', async () => {
  const { town, member } = openClub()
  const her = member(2046)
  await her.call('user/information', { ...form, nickname: 'vx 1234567' })
  // `myStatus` is 1 while the change waits, 2 once it is refused and 0 when nothing is pending.
  // The nickname stays the old one until a change is accepted.
  expect(await her.profile()).toMatchObject({ nickname: '小满', myStatus: 1 })
  town.settle()
  expect(await her.profile()).toMatchObject({ nickname: '小满', myStatus: 2 })
  await her.call('user/information', { ...form, nickname: '满满' })
  town.settle()
  expect(await her.profile()).toMatchObject({ nickname: '满满', myStatus: 0 })
})

test('the first generation continues the list that the current one began', async () => {
  const her = openClub().member(2046)
  const query = { searchType: 2, beginAge: '10', endAge: '100' }
  const ids = async (size: number) =>
    (await her.call<Members>('user/appRecommendedOtherPage', { ...query, size })).data.records.map(row => row.userId)
  const { list } = await her.legacy('/recommend/searchQQGG', { ...query, size: 12, current: 2 })
  expect(list).not.toEqual([])
  // Page one from the current service and page two from the first generation, 12 rows each, must
  // make up the whole list in the same order. This holds only while the samples give between 13
  // and 24 matches.
  expect([...(await ids(12)), ...list.map(row => row.userId)]).toEqual(await ids(50))
})

test.for([
  [{ sex: 1, beginHeight: '183', endHeight: '190' }, ['江上月']],
  [{ sex: 2, marriage: 3, beginAge: 44, endAge: 60 }, ['可欣']],
  [{ sex: 2, liveArea: '城北区' }, ['一叶知秋']],
  [{ hasImg: 1 }, []],
] as const)('the custom search %j finds %j', async ([wanted, names]) => {
  // Names are compared in order and in full, so a filter that is ignored shows up as surplus rows,
  // above all where nobody is expected.
  const { data } = await openClub()
    .member(2046)
    .call<Members>('user/appRecommendedPage', { searchType: 5, ...wanted })
  expect(data.records.map(row => row.nickname)).toEqual(names)
})

test.for([
  [2046, '8103', '抱歉！报名人数已满，请关注其他活动!'],
  [2046, '8104', '您已报名'],
  [2046, '8105', '暂时无法报名'],
  [2816, '8101', '抱歉！您是已婚用户，无法参与该活动!'],
  [2046, '8101', '操作成功'],
] as const)('%i signing up for %s hears %s', async ([digits, activityId, msg]) => {
  // Every row opens a new club, so no sign-up carries over to the next row.
  expect(await openClub().member(digits).call('user/addApply', { activityId })).toMatchObject({ msg })
})

test("a match needs a meeting, and changes the partner's status only when they agree", async () => {
  const { member } = openClub()
  const [her, him] = [member(2046), member(2709)]
  const match = (activityId?: string) =>
    her.call('user/setUserMakeFriendStatus', { makingFriendsStatus: 2, objectUserId: him.id, activityId })
  // Without an activity the contacts decide, and he isn't among hers. She has signed up for 8104
  // herself, so there it is his name that is missing. Both are on the list of 8108.
  expect((await match()).msg).toBe('对方不在您的通讯录中')
  expect((await match('8104')).msg).toBe('对方没有报名该活动')
  await match('8108')
  expect([await her.profile(), await him.profile()]).toMatchObject([
    { makingFriendsStatus: 2 },
    { makingFriendsStatus: 1 },
  ])

  // The newest notice comes first, so this is the request that her match has just sent him.
  const [request] = (await him.call<{ records: Notice[] }>('msg/queryPage')).data.records
  await him.legacy('/user/consentUpdateMakeFriendStatus', { joinhand_status: 2, msg_id: request.id })
  expect((await him.call('user/queryMakingFriendsStatus')).data).toMatchObject({ joinHandDetails: { userId: her.id } })
})

test('a sample single answers, but hands over no number for a stranger’s own', async () => {
  const { town, member } = openClub()
  const [her, him] = [member(2046), member(2704)]
  const latest = async () => (await her.call<Conversation[]>('msg/contactListBase')).data[0]
  // Kind 15 brings a phone number for which he never asked. He stays silent, so her own line
  // remains the latest in the talk.
  her.write(him.id, body('电话号：1', 15))
  town.settle()
  expect(await latest()).toMatchObject({ fid: her.id })
  // A plain line does get an answer, which shows that his silence before was due to the kind of
  // line.
  her.write(him.id)
  town.settle()
  expect(await latest()).toMatchObject({ fid: him.id, readCountNot: 1 })
})
