/*
 * Builds published sample resumes from a table written in everyday words. Names of positions,
 * districts and salary steps are looked up in the catalogue, and dates are worked out backwards
 * from today, so ages and years of work stay true whenever the market is filled. Each person must
 * already be in the town, and a shielded company must already be in the market. Rows are added
 * directly, without the checks of the resume routes.
 */
import { dayText } from '../../../time'
import { sequenceOf } from '../catalogue'
import type { Market } from '../market'
import { districtCodes, hoursAgo, personOf, positionIds } from './words'

/**
 * by and shields hold the last four digits of a phone number, the person's own and the company
 * owner's. seeks and where are names parted by single spaces, and each must equal a catalogue name
 * exactly, or the lookup throws. job holds company, position and duties; studies holds school and
 * subject. The order of rows matters: it sets how recent each resume is.
 */
const seekers = [
  {
    by: 2046,
    name: '林小满',
    sex: 2,
    face: 'bear',
    age: 32,
    years: 10,
    school: '大专',
    seeks: '仓库管理员 文员',
    pay: '5000-6000',
    where: '城东区 滨河区',
    job: ['城东物流分拨中心', '仓库管理员', '负责包裹出入库登记和每月盘点，带过六人的小组，连续两年账实相符。'],
    studies: ['Quenlo职业技术学院', '物流管理'],
    introduction:
      '做了多年仓储管理，熟悉出入库流程和常用办公软件。做事细心有条理，和同事相处融洽，希望找一份离家近、能长期做下去的工作。',
  },
  {
    by: 2004,
    name: '罗思远',
    sex: 1,
    face: 'panda',
    age: 35,
    years: 12,
    school: '大专',
    seeks: '电工 质检员',
    pay: '8000-10000',
    where: '城北区 高新区',
    job: ['地铁三号线车辆段', '检修电工', '负责列车电气系统的日常检修和故障处理，参与编写检修作业指导书。'],
    studies: ['云屏铁道职业学院', '电气自动化'],
    introduction:
      '持高级电工证，十余年设备检修经验，能独立看图排查故障。安全意识强，从未发生过责任事故，可以适应倒班，也愿意带徒弟。',
    showsFullName: false,
  },
  {
    by: 2007,
    name: '赵铁军',
    sex: 1,
    face: 'worker',
    age: 47,
    years: 27,
    school: '中专/技校',
    seeks: '焊工 装配钳工',
    pay: '8000-10000',
    where: '城北区',
    job: ['重型机械厂', '总装班长', '带领十二人的班组完成整机装配和调试，获得过市职工技能大赛二等奖。'],
    studies: ['Quenlo机械技工学校', '钳工'],
    introduction:
      '在车间干了二十多年，装配、焊接、电气都拿得起来。喜欢琢磨小改小革，带出过十几个徒弟，想找一个看重手艺、能安心干活的地方。',
    shields: 2904,
  },
  {
    by: 2006,
    name: '宋雨桐',
    sex: 2,
    face: 'cat',
    age: 30,
    years: 7,
    school: '本科',
    seeks: '托管老师 文员',
    pay: '5000-6000',
    where: '古城区 滨河区',
    job: ['实验小学', '语文教师', '担任低年级语文教师和班主任，负责课后托管的课程安排。'],
    studies: ['云屏师范学院', '汉语言文学'],
    introduction:
      '有小学教师资格证，普通话一级乙等。对孩子有耐心，善于和家长沟通，文字功底扎实，也能胜任公文写作、活动策划一类的工作。',
    showsFullName: false,
  },
  {
    by: 2002,
    name: '何佳怡',
    sex: 2,
    face: 'rabbit',
    age: 27,
    years: 4,
    school: '本科',
    seeks: '测试工程师 运营专员',
    pay: '8000-10000',
    where: '高新区',
    job: ['云帆软件', '测试工程师', '负责物流系统的功能测试和自动化用例维护，跟进版本发布。'],
    studies: ['云屏理工大学', '软件工程'],
    introduction:
      '四年软件测试经验，熟悉接口测试和自动化测试。习惯把问题追到底，也乐于整理文档、分享经验，希望加入一个重视产品质量的团队。',
    shields: 2903,
  },
  {
    by: 2015,
    name: '马晓东',
    sex: 1,
    face: 'worker',
    age: 43,
    years: 22,
    school: '高中',
    seeks: '货运司机 保安',
    pay: '4000-5000',
    where: '城东区 南苑区',
    job: ['城东环卫所', '清运车司机', '驾驶清运车负责三条线路的清运，做好车辆的日常保养。'],
    studies: ['Quenlo第六中学', '普通高中'],
    introduction:
      '持 B2 驾照十五年，没有出过事故，熟悉市区的大街小巷。能吃苦，守时间，早班夜班都可以，会简单的车辆维修，随时能够上岗。',
  },
  {
    by: 2001,
    name: '周大川',
    sex: 1,
    face: 'tiger',
    age: 38,
    years: 18,
    school: '中专/技校',
    seeks: '厨师 面点师',
    pay: '6000-8000',
    where: '城北区 古城区',
    job: ['老街面馆', '主厨', '负责汤底、浇头的制作和后厨采购，高峰时一天出面六百碗。'],
    studies: ['Quenlo烹饪技校', '中式烹调'],
    introduction:
      '持中式烹调师高级证书，擅长面食和家常菜。做过单位食堂，也管过小店后厨，懂得控制成本，把卫生看得比什么都重，希望有稳定的班次。',
  },
  {
    by: 2016,
    name: '杨帆',
    sex: 2,
    face: 'doctor',
    age: 31,
    years: 9,
    school: '本科',
    seeks: '护士 养老护理员',
    pay: '6000-8000',
    where: '滨河区',
    job: ['市第一医院', '护士', '在老年病科负责临床护理和出院随访。'],
    studies: ['云屏医学院', '护理学'],
    introduction:
      '主管护师，多年老年病科护理经验，熟悉慢性病管理和康复护理。待人温和，遇事沉着，希望在社区或养老机构继续做照顾老人的工作。',
    isShown: false,
  },
  {
    by: 2005,
    name: '郑小舟',
    sex: 1,
    face: 'penguin',
    age: 41,
    years: 20,
    school: '初中及以下',
    seeks: '叉车工 搬运工',
    pay: '5000-6000',
    where: '南苑区',
    job: ['南港码头', '叉车司机', '负责集装箱拆装和堆场转运，担任班组安全员。'],
    studies: ['南港中学', '初中'],
    introduction:
      '在码头干了二十年，叉车证、起重指挥证都有。身体好，不怕累，装卸、码垛、盘点样样熟悉，服从安排，希望单位按时发工资、缴社保。',
  },
  {
    by: 2906,
    name: '袁桂芳',
    sex: 2,
    face: 'mechanic',
    age: 49,
    years: 25,
    school: '初中及以下',
    seeks: '保洁员 理货员 收银员',
    pay: '3000-4000',
    where: '滨河区 城东区',
    job: ['临湖宾馆', '客房领班', '负责两个楼层的客房清洁和查房，培训新员工。'],
    studies: ['白沙中学', '初中'],
    introduction:
      '做保洁和客房二十多年，手脚麻利，眼里有活。也在超市做过理货和收银，会用智能手机，孩子已经工作，时间充裕，可以长期稳定地做。',
  },
]

/**
 * Counts back whole days and then 40 more, so that the full number of years has surely passed. For
 * 32 years that is 11688 + 40 = 11728 days, and the person turned 32 about 40 days ago.
 */
const yearsAgo = (years: number) => dayText(-Math.ceil(years * 365.25) - 40)

/** A resume's id ends as its owner's phone number does: resume2046. */
export function addResumes(market: Market) {
  for (const [index, seeker] of seekers.entries()) {
    // Unless a row says otherwise, the full name and the resume are shown. shields stays undefined
    // for most rows, which then add nothing at the end of the loop.
    const { by, name, sex, years, introduction, showsFullName = true, isShown = true, shields } = seeker
    const [companyName, jobName, jobContent] = seeker.job
    const [schoolName, professionalName] = seeker.studies
    // Some of these people, such as 2906, are added by addMerchants, so that has to run earlier.
    const owner = personOf(market, by)
    // The resume and its entries share this id; other samples use it too, so resume2046 can be
    // named there directly.
    const resumeId = `resume${by}`
    const workingSince = yearsAgo(years)
    // Takes the year that lies half a year before work began. A start in August 2015 leads back to
    // February 2015, so school ends in 2015; a start in March 2015 leads back to September 2014,
    // so it ends in 2014. Either way the 30 June of that year comes before the first working day.
    const lastSchoolYear = Number(yearsAgo(years + 0.5).slice(0, 4))
    // School lasts from September to June three calendar years later: 2012-09-01 to 2015-06-30 for
    // the year 2015.
    const [enterTime, graduationTime] = [`${lastSchoolYear - 3}-09-01`, `${lastSchoolYear}-06-30`]
    // The one job begins halfway through the working years and still goes on: with 10 years of
    // work it began 5 years ago. The times spread out with the square of the index, 0.5, 3.5, 12.5
    // and 27.5 hours ago for the first four, so the table runs from newest to oldest. The entry
    // ids work1 and school1 repeat between resumes, which works because entries are looked up
    // within one resume.
    market.resumes.add({
      id: resumeId,
      owner,
      name,
      sex,
      showsFullName,
      isShown,
      isPublished: true,
      introduction,
      phone: owner.phone,
      picture: `/u/cms/people/${seeker.face}.webp`,
      birthday: yearsAgo(seeker.age),
      workingSince,
      education: sequenceOf('education', seeker.school),
      positions: positionIds(seeker.seeks),
      salary: sequenceOf('salary', seeker.pay),
      districts: districtCodes(seeker.where),
      work: [{ id: 'work1', resumeId, companyName, jobName, jobContent, jobTime: `${yearsAgo(years / 2)}~至今` }],
      schools: [
        { id: 'school1', resumeId, schoolName, professionalName, enterTime, graduationTime, schoolExperience: '' },
      ],
      time: hoursAgo(0.5 + index * index * 3),
    })
    // The row stores the company itself, not its digits. Both owners named in the table, 2904 and
    // 2903, get their company in addMerchants; a shield for someone without one would store no
    // merchant.
    if (shields) market.shields.add({ owner, merchant: market.merchantOf(personOf(market, shields))! })
  }
}
