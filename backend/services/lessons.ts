/*
 * Serves lists of lessons made from a fixed table of topics, and redirects their video links to
 * one shared film or its still picture.
 */
import type { CourseLesson } from '../../src/services/lessons'
import { ok, service } from '../service'

/**
 * A row's place is its classId, so reordering rows changes which lessons a class gets.
 */
const courses = [
  ['执笔与坐姿', '横与竖', '撇与捺', '间架结构', '写一副春联'],
  ['肩颈放松', '腰背舒展', '手腕与手指', '五分钟呼吸练习'],
  ['认识桥牌', '叫牌入门', '打好第一副牌'],
  ['对焦与曝光', '常用构图', '拍好工作中的人'],
]

/** The lessons service, and the video host: every lesson is the one sample film. */
export function lessons() {
  const api = service()

  api.post('/passLaborweb/api/admanage/course/queryPage', call => {
    // The first lesson of class 2 gets id 201. A classId outside the table, or one that is no
    // number, finds no row and is answered with null.
    const classId = Number(call.get('fields').classId)
    const content = courses[classId]?.map((topic, index): CourseLesson => ({
      id: classId * 100 + index + 1,
      classId,
      courseName: `第${index + 1}课 ${topic}`,
      courseLink: `/u/lessons/${classId}-${index + 1}.mp4`,
      courseStatus: 1,
      deleteFlag: 0,
    }))
    return ok(call, content ? { content, total: content.length } : null)
  })

  // The file name plays no part; a link with ?vframe in it gets the still picture.
  api.get('/u/lessons/:file', call =>
    call.redirect(`/u/cms/video/warm-tea.${call.req.url.includes('?vframe') ? 'webp' : 'mp4'}`),
  )

  return api
}
