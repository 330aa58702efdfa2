/*
 * Samples for the pages under `/pages/convenience`, from looking for services and jobs to
 * publishing them. Two people share the work: a member, and a merchant for pages that concern a
 * job or staff on offer. Pages that show a notice or only edit what the query hands them are
 * opened with nobody logged in. Blank lines part the table into groups by path; their order has no
 * effect, as entries are looked up by path.
 */
import type { Samples } from '.'

const member = '13800002046'
/**
 * The owner's side of a job: `job1` is opened by the member on `jobDetails` and by this person on
 * `myPublishDetails`, and each page waits for other words.
 */
const merchant = '13800002011'

/**
 * Several queries hold lists joined by commas that belong together by position. For `jobCategory`,
 * 102 goes with 厨师 and group 1, and 201 with 收银员 and group 2, just as the stored category 201 has
 * `firstId` 2. The codes 990101 and 990102 go with 城东区 and 滨河区 in the same way. Add or remove a
 * member in all lists of a query at once.
 */
export const samples: Samples = {
  '/pages/convenience/index': { as: member, shows: '家庭日常保洁' },
  '/pages/convenience/home/bannerDetails': { query: { id: 'banner1' }, shows: '每周更新一批岗位' },
  '/pages/convenience/home/noticeDetails': { query: { id: 'notice1' }, shows: '现场招聘会' },
  '/pages/convenience/home/search': { as: member, shows: '空调维修' },
  '/pages/convenience/home/searchResult': { as: member, query: { title: '搬' }, shows: '夜班分拣员' },
  '/pages/convenience/home/lifeList': { as: member, query: { category: 1 }, shows: '家庭日常保洁' },
  '/pages/convenience/home/searchLife': { as: member, query: { cat: 2, cont: '洗衣机' }, shows: '滚筒洗衣机' },
  '/pages/convenience/home/lifeDetails': { as: member, query: { id: 'offer1' }, shows: '45元/小时' },
  '/pages/convenience/location/location': { as: member, query: { shi: 'Quenlo市' }, shows: '云屏省' },

  '/pages/convenience/job/jobList': {
    as: member,
    stored: {
      convenienceJobCat: [
        { id: -1, categoryName: '全部' },
        { id: 201, categoryName: '收银员', firstId: 2 },
        { id: 304, categoryName: '货运司机', firstId: 3 },
      ],
    },
    shows: '3000-4000/月',
  },
  '/pages/convenience/job/searchJob': { as: member, query: { id: -1, name: '全部', cont: '超市' }, shows: '储备店长' },
  '/pages/convenience/job/jobDetails': { as: member, query: { id: 'job1' }, shows: '家家超市 · 孙丽华' },
  '/pages/convenience/job/jobScreen': { as: member, query: { si: 3, tag: '包吃,包住' }, shows: '滨河区' },
  '/pages/convenience/job/jobCategory': {
    as: member,
    query: { type: '102,201', cat: '厨师,收银员', fids: '1,2' },
    shows: '面点师',
  },
  '/pages/convenience/resume/chooseCategory': { as: merchant, shows: '面点师' },
  '/pages/convenience/resume/customPost': { as: merchant, shows: '餐饮酒店' },

  '/pages/convenience/publish/publishService': { as: member, query: { type: 5 }, shows: '保洁清洗' },
  '/pages/convenience/publish/lookingForService': { as: member, query: { type: 3 }, shows: '搬家服务' },
  '/pages/convenience/publish/fullTimeJob': { as: merchant },
  '/pages/convenience/publish/tagList': { query: { tag: '1,3' }, shows: '快速上门' },
  '/pages/convenience/publish/welfareList': { query: { tag: '1,2' }, shows: '五险一金' },
  '/pages/convenience/publish/serviceType': { query: { sequence: 2 }, shows: '家电维修' },
  '/pages/convenience/publish/serviceArea': {
    query: { city: 'Quenlo市', area: '城东区,滨河区', areaCodeStrs: '990101,990102', address: '滨河路 88 号' },
    shows: 'Quenlo市',
  },

  '/pages/convenience/my/myPublish': { as: member, shows: '浏览次数' },
  '/pages/convenience/my/myPublishDetails': { as: merchant, query: { id: 'job1' }, shows: '3000-4000元' },
  '/pages/convenience/my/myPubServiceDetails': { as: member, query: { id: 'offer6' }, shows: '40元/小时' },
  '/pages/convenience/my/myFindServiceDetails': { as: member, query: { id: 'request4' }, shows: '80元/次' },

  '/pages/convenience/qualification/myQualification': { as: member, shows: '保洁清洗' },
  '/pages/convenience/qualification/personalQualification': { as: member, query: { type: 4 }, shows: '搬家服务' },
  '/pages/convenience/qualification/personalInfo': {
    as: member,
    query: { id: 'certification2046' },
    shows: '家政服务员',
  },
}
