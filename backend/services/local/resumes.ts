/*
 * Keeps a person's resume and its work and school entries. Creation takes the personal data alone
 * and leaves the resume unpublished; later calls merge further sections into the same row. Changes
 * look the resume up by caller and resumeId together, and a form is read in full before anything
 * is written. Publishing needs a complete resume, and reading one also marks the reader's matching
 * applications as read.
 */
import { randomUUID } from 'node:crypto'
import type { EducationItem, WorkExperienceItem } from '../../../src/services/local'
import { Flag, ResumeStatus } from '../../../src/services/local/codes'
import { ok, service } from '../../service'
import { timeText } from '../../time'
import { readCall, type Reader } from './checks'
import type { Market, Resume } from './market'
import { mayRead } from './privacy'
import { resumeRecord } from './views'

/**
 * A picture and at least one wanted position make a resume complete; salary, introduction and work
 * entries don't count. No resume gives false.
 */
export const isComplete = (resume?: Resume) => !!resume?.picture && resume.positions.length > 0

/**
 * formerPicture lets an update leave the picture out and keep the stored one. On creation it is
 * '', so a picture has to be sent.
 */
function readPersonalData({ fields, must, text, phone, day, code, pictures }: Reader, formerPicture = '') {
  must(['1', '2'].includes(fields.sex), '请选择性别')
  const birthday = day(fields.birthday, '出生年月')
  const workingSince = day(fields.workingTime, '工作时间')
  // The comparison is strict: starting work on the day of birth is refused.
  must(birthday < workingSince, '工作时间不能早于出生年月')
  return {
    name: text('realName', '姓名', 20),
    phone: phone('phone'),
    sex: Number(fields.sex),
    birthday,
    workingSince,
    education: code('highestSchooling', 'education', '最高学历'),
    picture: must(pictures('headPic', 1)[0] ?? formerPicture, '请上传头像'),
  }
}

/** The section that the call carries. Nothing of it is kept unless all of it is right. */
function readChange(reader: Reader, resume: Resume) {
  // Mostly the presence of a key decides whether a field is changed, so an empty value that was
  // sent is still read. Salary differs: an empty one leaves the stored salary alone.
  const { fields, must, text, code } = reader
  const change: Partial<Resume> = 'realName' in fields ? readPersonalData(reader, resume.picture) : {}
  if ('positionType' in fields) change.positions = reader.positions()
  if ('workAreas' in fields) change.districts = reader.districts('workAreas')
  if (fields.expectationSalary) change.salary = code('expectationSalary', 'salary', '期望薪资')
  if ('selfIntroduction' in fields) change.introduction = text('selfIntroduction', '自我介绍', 200)
  // Here the name is shown in full just for the yes flag. On creation it is the other way round:
  // it is shown unless the no flag is sent.
  if ('realNameShow' in fields) change.showsFullName = fields.realNameShow === String(Flag.yes)
  if ('isShow' in fields) change.isShown = fields.isShow === String(Flag.yes)
  if ('resumeStatus' in fields) {
    // This looks at the stored resume, not at the change being built, so picture and positions
    // must have been saved by an earlier call. It applies to unpublishing as well.
    must(isComplete(resume), '请继续完善简历')
    change.isPublished = fields.resumeStatus === String(ResumeStatus.published)
    // The new time moves the resume up in the employers' list, which sorts by it.
    change.time = timeText()
  }
  return change
}

function readWork({ fields, must, text, day }: Reader): WorkExperienceItem {
  // A period such as 2019-03-01~至今 splits into start and end. A missing field is split as '',
  // which gives an empty start and an undefined end.
  const [start, end] = (fields.jobTime ?? '').split('~')
  day(start, '在职时间')
  // For a job that still goes on, the || skips reading the end as a day. Otherwise the end may
  // equal the start but not precede it.
  must(end === '至今' || start <= day(end, '在职时间'), '离职时间不能早于入职时间')
  return {
    companyName: text('companyName', '公司名称', 50),
    jobName: text('jobName', '职位名称', 30),
    jobContent: text('jobContent', '工作内容', 200),
    jobTime: `${start}~${end}`,
  }
}

function readSchool({ fields, must, text, day }: Reader): EducationItem {
  const enterTime = day(fields.enterTime, '入学时间')
  const graduationTime = day(fields.graduationTime, '毕业时间')
  must(enterTime <= graduationTime, '毕业时间不能早于入学时间')
  return {
    schoolName: text('schoolName', '学校名称', 50),
    professionalName: text('professionalName', '专业名称', 30),
    schoolExperience: text('schoolExperience', '在校经历', 200, 0),
    enterTime,
    graduationTime,
  }
}

/** A person's one resume, written section by section. */
export function resumes(market: Market) {
  const api = service()
  // Finds the resume to change, or refuses the call before any of the form is read.
  const named = ({ me, fields, must }: Reader) => must(market.resumes.own(me, fields.resumeId), '请先完善个人信息')

  api.post('/resume/queryResumeInfo', call => {
    const { me, fields, must } = readCall(call, market)
    // With a resumeId this can be anyone's resume, subject to mayRead below; without one it is the
    // caller's own.
    const resume = fields.resumeId ? market.resumes.find(fields.resumeId) : market.resumeOf(me)
    // Having no resume of one's own gets this sentence. An id that isn't found passes here and
    // gets the next one, the same as a resume the caller may not read.
    must(resume || fields.resumeId, '简历不存在或状态异常')
    const readable = must(resume && mayRead(market, resume, me) && resume, '该简历不存在或未公开')
    // Applications to other employers' jobs keep their unread mark, even for the same resume.
    for (const sent of market.applications) if (sent.resume === readable && sent.job.owner === me) sent.isRead = true
    return ok(call, resumeRecord(market, readable, me))
  })

  api.post('/resume/checkResumeInfo', call => {
    const resume = market.resumeOf(readCall(call, market).me)
    // A caller without a resume gets undefined as data, which differs from an incomplete resume's
    // no flag.
    return ok(call, resume && { perfectStatus: isComplete(resume) ? Flag.yes : Flag.no })
  })

  api.post('/resume/app/resumeInfo', call => {
    const reader = readCall(call, market)
    reader.must(!market.resumeOf(reader.me), '您已有一份简历')
    // With no positions yet, the new resume is incomplete and can't be published until an update
    // adds them.
    market.resumes.add({
      ...readPersonalData(reader),
      owner: reader.me,
      showsFullName: reader.fields.realNameShow !== String(Flag.no),
      positions: [],
      salary: 0,
      districts: [],
      introduction: '',
      work: [],
      schools: [],
      isShown: true,
      isPublished: false,
      time: timeText(),
    })
    return ok(call, null, 0, '保存成功')
  })

  api.post('/resume/app/updaterResume', call => {
    const reader = readCall(call, market)
    const resume = named(reader)
    // The row is changed in place, so applications that hold this resume show its new content.
    Object.assign(resume, readChange(reader, resume))
    return ok(call, null, 0, '保存成功')
  })

  api.post('/resume/app/resumeBatchDelete', call => {
    const { me } = readCall(call, market)
    market.resumes.remove(({ owner }) => owner === me)
    return ok(call, null, 0, '简历已清空')
  })

  // Registers the add and update routes for one list of the resume; work and schools differ in the
  // list they pick and the reader they use.
  function entries<Entry extends { id?: string }>(
    [addPath, updatePath]: string[],
    listOf: (resume: Resume) => Entry[],
    read: (reader: Reader) => Entry,
  ) {
    api.post(addPath, call => {
      const reader = readCall(call, market)
      const resume = named(reader)
      // id and resumeId come after the spread, so they can't be replaced by what was read. If read
      // refuses the form, nothing is pushed.
      listOf(resume).push({ ...read(reader), id: randomUUID(), resumeId: resume.id })
      return ok(call, null, 0, '添加成功')
    })
    api.post(updatePath, call => {
      const reader = readCall(call, market)
      // The search stays within the caller's own resume, so an entry id from another resume isn't
      // found.
      const entry = listOf(named(reader)).find(({ id }) => id === reader.fields.id)
      // The entry is checked first, then the form is read, then both are merged. The readers
      // return no id or resumeId, so the entry keeps its own.
      Object.assign(reader.must(entry, '该经历不存在'), read(reader))
      return ok(call, null, 0, '保存成功')
    })
  }
  entries(['/workExperience/app/addWork', '/workExperience/app/updateWork'], resume => resume.work, readWork)
  entries(
    ['/educationalExperience/app/addEducational', '/educationalExperience/app/updateEducational'],
    resume => resume.schools,
    readSchool,
  )

  return api
}
