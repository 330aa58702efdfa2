/*
 * Fills an empty club with members in many different situations, so that the screens have
 * something to show. addSamples first creates the singles, then the special applicants, couples,
 * follows and activities, and finally builds one woman's account with her talks and posts. The
 * steps depend on one another: later ones pick men, women and activities by their index in the
 * lists made earlier.
 */
import { Certification, Friendship, WxLine } from '../../../../src/services/dating/codes'
import dayjs from 'dayjs'
import { FrameKind, LineKind } from '../../../../src/services/messages/codes'
import { timeText } from '../../../time'
import { body, centreOf } from '../../messages'
import type { Account, Club } from '../club'
import { planActivities } from './activities'
import { addSingle, addSingles, describe, picture } from './singles'

/** One man for each state that a certification or a change request can be in: 13800002721 and on. */
function addApplicants(club: Club) {
  const names = ['宁致远', '童乐天', '左思齐', '闻一舟', '康子健', '卫东阳']
  // The names and these variables pair up by position. The first gets number 2721, the nickname
  // 致远, age 28 and portrait man-17.
  const [refused, waiting, retired, outdated, changing, changeRefused] = names.map((name, index) =>
    addSingle(
      club,
      2721 + index,
      [name, name.slice(1), 28 + index, 172 + index, '真诚善良，聊得来'],
      `man-${17 + index}`,
    ),
  )
  // Copies the certified application that addSingle has just written and replaces its outcome, so
  // it must run before the list is overwritten.
  const decided = (
    { applications }: Account,
    authenticationStatus: Certification,
    approval_msg: string,
    days: number,
  ) => ({
    ...applications[0],
    authenticationStatus,
    approval_msg,
    createTimeS: timeText(days),
  })
  const blurred = '头像不够清晰，请上传本人正面照片'
  refused.applications = [decided(refused, Certification.rejected, blurred, -2)]
  retired.applications = [decided(retired, Certification.withdrawn, '已撤销', -3)]
  // Newest first. The array is complete before it is assigned, so all three copies still start
  // from the certified application.
  waiting.applications = [
    decided(waiting, Certification.inReview, '审核中', 0),
    decided(waiting, Certification.withdrawn, '已撤销', -5),
    decided(waiting, Certification.rejected, blurred, -12),
  ]
  Object.assign(outdated, { applications: [], mustCertifyAgain: true })
  // A change without reasons counts as in review, one with reasons as refused; privateOf in the
  // views draws that line.
  changing.change = { statement: changing.statement }
  changeRefused.change = { statement: changeRefused.statement, reasons: '封面图与本人无关，请更换后重新提交' }
}

function join(friendship: Friendship, one: Account, other: Account) {
  const marriedPic = friendship === Friendship.married ? picture('certificate') : undefined
  // Both sides are written together, because each account holds its own friendship, partner and
  // picture, and the two must agree.
  Object.assign(one, { friendship, partner: other, marriedPic })
  Object.assign(other, { friendship, partner: one, marriedPic })
  one.follows.add(other)
  other.follows.add(one)
}

function addTalks({ town }: Club, her: Account, [hiker, reader, cook]: Account[]) {
  // Oldest first, so the messages are spoken in the order in which they were sent.
  const lines: [from: Account, to: Account, msg: string | object, minutesAgo: number][] = [
    [cook, her, '你好，看到你也喜欢美食，城北那家面馆去过吗？', 3000],
    [her, cook, '去过，他家的牛肉面很不错', 2990],
    [cook, her, body(picture('hobby-6'), LineKind.picture), 2980],
    [reader, her, '上次音乐会上聊得很开心', 1500],
    [her, reader, '我也是，那天的乐队很棒', 1490],
    [reader, her, body('请求已发送', WxLine.request), 1480],
    [hiker, her, '你好呀，我是子昂，在音乐会上坐你旁边', 95],
    [her, hiker, '记得，你还帮我拍了照片', 90],
    [hiker, her, '云台山的徒步开始报名了', 12],
    [hiker, her, '要不要一起去？', 11],
  ]
  for (const [from, to, msg, minutesAgo] of lines) {
    const draft = { tid: to.person.id, mtype: FrameKind.dating, msg }
    // Whatever is more than an hour old counts as read. That leaves the hiker's last two lines, 12
    // and 11 minutes old, unread.
    centreOf(town).speak(from.person.id, draft, { minutesAgo, isRead: minutesAgo > 60 })
  }
}

function addPosts({ posts }: Club, her: Account, men: Account[]) {
  const moods: [author: Account, text: string, pictures: string[], comments: string[]][] = [
    [her, '下了夜班去看日出，值了。', ['cover-1'], ['真好看，这是在哪儿？', '辛苦了，好好休息']],
    [men[0], '周末又去了云台山，山顶的风很舒服。', ['hobby-8', 'hobby-7', 'hobby-2'], ['下次带上我']],
    [her, '第一次做蛋糕，样子一般，味道满分。', ['hobby-6', 'activity-3', 'hobby-9'], ['看着就好吃']],
    [men[1], '今年读完的第二十本书。', ['hobby-3'], []],
    [her, '工会送来的热茶，暖到心里了。', [], []],
  ]
  moods.forEach(([author, diary_text, pictures, comments], index) => {
    const id = String(8201 + index)
    // 1, 3, 5, 7 and 9 days back, so the posts are added newest first.
    const create_time = timeText(-index * 2 - 1)
    const later = (minutes: number) => dayjs(create_time).add(minutes, 'minute').format('YYYY-MM-DD HH:mm:ss')
    // Authors neither like nor comment on their own posts. The likes skip the first reader and
    // shrink with the index: seven on the first post, three on the fifth.
    const readers = [her, ...men].filter(other => other !== author)
    posts.push({
      id,
      author,
      create_time,
      diary_text,
      pictures: pictures.map(picture),
      video: pictures.length ? '' : '/u/cms/video/warm-tea.mp4',
      likes: new Set(readers.slice(1, 8 - index)),
      comments: comments.map((comment, place) => ({
        id: id + place,
        author: readers[place],
        create_time: later(18 + place * 47),
        comment,
      })),
    })
  })
}

export function addSamples(club: Club) {
  const { men, women } = addSingles(club)
  addApplicants(club)
  join(Friendship.matched, men[14], women[14])
  join(Friendship.married, men[15], women[15])
  // Man 10 follows women 10, 13 and 0, and women 10 and 1 follow him. The remainder wraps round
  // inside the first 14, which keeps the two couples out; only step 0 makes a follow mutual.
  for (const [index, man] of men.slice(0, 14).entries()) {
    for (const step of [0, 3, 4]) man.follows.add(women[(index + step) % 14])
    for (const step of [0, 5]) women[(index + step) % 14].follows.add(man)
  }
  men[0].spouseStandard = {
    age_scope: '26-35岁',
    height_scope: '155-175cm',
    weight_scope: '45-70kg',
    income_scope: '4000-20000元+',
    sex: 2,
    education: 0,
    marital_status: 1,
  }
  club.activities.push(...planActivities(men, women))

  // Needs a resident with this number to exist in the town already; the samples do not create her.
  const her = club.accountOf(club.town.byPhone('13800002046')!)
  // The 0 stands where the age goes. describe only compares it with 37, so she counts as never
  // married; the age that others see comes from her identity number.
  describe(her, ['林小满', '小满', 0, 164, '真诚踏实，喜欢户外，愿意一起把日子过好'], 'woman-17', 7)
  her.wxNo = 'xiaoman_0520'
  for (const man of [men[14], men[6], men[4], men[1], men[0]]) her.follows.add(man)
  for (const fan of [men[5], men[3], men[2], men[1], men[0]]) fan.follows.add(her)
  club.block(her, men[12])
  // Picks by position in planActivities, so it needs club.activities to be empty before the push
  // above.
  for (const index of [3, 7]) club.activities[index].applicants.set(her, [])
  club.notify(her, '您的单身认证已通过，祝您早日遇见对的人！', undefined, { createTimeS: timeText(-10) })
  club.notify(her, '关注了你', men[2], { createTimeS: timeText(-3) })
  club.notify(her, '关注了你', men[0], { createTimeS: timeText(-1) })
  addTalks(club, her, men)
  addPosts(club, her, men)
}
