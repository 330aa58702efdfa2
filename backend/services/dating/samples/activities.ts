/*
 * Lays out the sample activities around the current day, so that past, present and coming ones
 * exist whenever the samples are made. Each plan becomes one Activity whose dates, picture and
 * applicants are derived from its few numbers. The order of the plans matters: the ids, the
 * picture names and the caller's picks by index all follow it.
 */
import { dayText } from '../../../time'
import type { Account, Activity } from '../club'
import { picture } from './singles'

/** `day` counts from today; sign-up runs from three weeks to two days before it. `pairs` have signed up. */
const plans = [
  {
    day: 6,
    pairs: 6,
    most: 40,
    name: '“缘来是你”青年职工联谊会',
    place: '市工人文化宫三楼多功能厅',
    does: '破冰游戏、八分钟轮桌交谈和心动留言',
  },
  {
    day: 12,
    pairs: 4,
    most: 0,
    name: '一起去爬山：云台山徒步交友',
    place: '云台山景区南门',
    does: '六公里缓坡徒步、山顶野餐和双人寻宝',
  },
  {
    day: 9,
    pairs: 4,
    most: 8,
    name: '甜蜜烘焙坊：两个人的蛋糕',
    place: '城东区职工之家烘焙教室',
    does: '两人一组做一只蛋糕，再一起把它吃掉',
  },
  {
    day: 17,
    pairs: 2,
    most: 30,
    name: '以书会友读书沙龙',
    place: '职工书屋滨河分馆',
    does: '带一本喜欢的书，讲一段自己的故事',
  },
  {
    day: 30,
    pairs: 0,
    most: 60,
    name: '“光影有约”观影联谊',
    place: '工人影城2号厅',
    does: '抽签选座、集体观影和映后茶话',
  },
  {
    day: 1,
    pairs: 5,
    most: 24,
    name: '羽你相遇混双友谊赛',
    place: '市体育中心羽毛球馆',
    does: '抽签组队的混双循环赛，新手也能上场',
  },
  {
    day: 0,
    pairs: 7,
    most: 0,
    name: '爱心同行：公益志愿交友日',
    place: '青石桥社区服务中心',
    does: '结对探望独居老人，一起布置社区花园',
  },
  {
    day: -20,
    pairs: 16,
    most: 50,
    name: '湖畔草坪音乐相亲会',
    place: '临湖公园大草坪',
    does: '草坪音乐会、才艺展示和红娘一对一牵线',
  },
  {
    day: -48,
    pairs: 8,
    most: 32,
    name: '桌游之夜',
    place: '高新区职工服务中心',
    does: '四人一桌的轻松桌游，每轮换一次同伴',
  },
]

export function planActivities(men: Account[], women: Account[]): Activity[] {
  // The first plan has day 6, so sign-up opened 15 days ago and closes in 4 days. The third has 4
  // pairs and a most of 8, which makes it exactly full.
  return plans.map(({ day, pairs, most, name, place, does }, index) => {
    const activityPic = picture(`activity-${index + 1}`)
    // Takes pairs from the front of both lists, so the same first members turn up in several
    // activities. A list shorter than pairs just gives fewer applicants.
    const applicants = [...men.slice(0, pairs), ...women.slice(0, pairs)]
    return {
      id: String(8101 + index),
      activityName: name,
      activityPic,
      times: [
        `${dayText(day - 21)} 09:00`,
        `${dayText(day - 2)} 18:00`,
        `${dayText(day)} 09:30`,
        `${dayText(day)} 16:30`,
      ],
      address: place,
      peopleNumLimit: most,
      organizerName: '市职工服务中心',
      assistName: index % 2 ? '' : '市总工会女职工委员会',
      html: `<p>工作再忙，也别错过对的人。这一次，我们为单身职工准备了${does}。</p>
<p><img src="${activityPic}" alt=""></p>
<h3>参加须知</h3>
<p>活动免费，面向已通过单身认证的工会会员。请提前15分钟到场，凭电子会员卡签到；不能到场的，请提前告知工会红娘。</p>`,
      applicants: new Map(applicants.map(account => [account, []])),
    }
  })
}
