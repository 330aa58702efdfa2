/*
 * Samples for the résumé pages and what surrounds them: privacy, applications, chat, collections
 * and complaints. The member opens the pages of somebody who looks for work, the merchant those of
 * somebody who receives résumés, and a third person the two pages that need a blocked company.
 * Pages that edit one entry of a résumé get that entry whole in the query, along with the résumé's
 * id.
 */
import type { Samples } from '.'

const member = '13800002046'
const merchant = '13800002011'
/**
 * Named like the query's field, so `{ id }` is enough. It is the member's own résumé, so it goes
 * with entries opened as `member`.
 */
const id = 'resume2046'
/**
 * Handed over as `entry`, so the form must fill itself from the query. Its sample waits for the
 * `graduationTime`, 2016-06-30; change both together.
 */
const school = {
  schoolName: 'Quenlo职业技术学院',
  professionalName: '物流管理',
  enterTime: '2013-09-01',
  graduationTime: '2016-06-30',
}
/**
 * Keeps start and end in one text, joined by `~`. The sample waits for 2016-07-01, the part before
 * it.
 */
const work = { companyName: '城东物流', jobName: '仓库管理员', jobTime: '2016-07-01~至今', jobContent: '出入库登记' }

/**
 * Two pages have an ordered colour of their own that is left out of the contrast check; it is
 * given per entry, so the other pages stay judged. `userComplaints` is the only entry here without
 * words to wait for.
 */
export const samples: Samples = {
  '/pages/convenience/resume/editRsume': { as: member, shows: '5000-6000元' },
  '/pages/convenience/resume/editPersonalData': { as: member, query: { id }, shows: '大专' },
  '/pages/convenience/resume/editJobIntention': { as: member, query: { id }, shows: '城东区,滨河区' },
  '/pages/convenience/resume/editEducation': { as: member, query: { id, type: 2, entry: school }, shows: '2016-06-30' },
  '/pages/convenience/resume/editExperience': { as: member, query: { id, type: 2, entry: work }, shows: '2016-07-01' },
  '/pages/convenience/resume/editSelfIntroduction': { as: member, query: { id }, shows: '/200字' },
  '/pages/convenience/privacy/settingPrivacy': { as: '13800002007', shows: '有屏蔽公司' },
  '/pages/convenience/privacy/settingPrivacyName': { as: member, shows: '真实姓名' },
  '/pages/convenience/privacy/shieldingCompany': { as: '13800002007', shows: '共1个' },
  '/pages/convenience/privacy/addShield': { as: member, shows: '家家超市' },

  '/pages/convenience/resume/resumeList': { as: merchant, shows: '林小满' },
  '/pages/convenience/resume/resumeDetails': { as: merchant, query: { id: 'resume2004' }, shows: '罗先生' },
  '/pages/convenience/resume/resumeReceived': { as: merchant, shows: '储备店长' },
  '/pages/convenience/my/myDelivery': { as: member, shows: '储备店长' },

  '/pages/convenience/chat/chatInformation': {
    as: member,
    query: { rid: 'u2011', name: '孙丽华', sid: 'talk2' },
    shows: '投简历',
    colours: ['#f9715b'],
  },
  '/pages/convenience/message/noticeDetails': {
    as: member,
    query: { id: 'message1', title: '个人认证已通过' },
    shows: '现在可以发布服务了',
  },

  '/pages/convenience/collect/myCollectPersonal': { as: merchant, shows: '宋女士' },
  '/pages/convenience/history/browseRecords': { as: member, shows: '昨天' },
  '/pages/convenience/complaint/userComplaints': { as: member, query: { id: 'job1' } },
  '/pages/convenience/complaint/myComplaints': { as: member, shows: '油烟机洗完以后有异响' },
  '/pages/convenience/complaint/othersComplaints': { as: member, shows: '被投诉详情' },
  '/pages/convenience/complaint/complantDetails': {
    as: member,
    query: { id: 'complaint2' },
    shows: '经核实职位真实有效',
    colours: ['#f04023'],
  },
}
