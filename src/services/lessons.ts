/*
 * Offers lessons from two sources: those of a class, asked of the service, and four fixed courses
 * whose titles and video addresses are put together once, when the module loads.
 */
import { callsTo } from '@/common/http'
import { serverConfig } from '@/common/servers'

const { read } = callsTo('/passLaborweb/api/admanage', 0)

export interface CourseLesson {
  id: number
  classId: number
  courseName: string
  /** The address of the video. */
  courseLink: string
  /** Only 1 is published. */
  courseStatus: number
  deleteFlag: number
}

/**
 * Asks for one page of 100 and passes on `courseStatus` and `deleteFlag` unfiltered.
 */
export const queryCourseLessons = (classId: number) =>
  read<{ content: CourseLesson[] } | null>('/course/queryPage', { pages: 1, size: 100, classId })

interface ClassroomLesson {
  id: number
  title: string
  act: boolean
  /** 2 not started, 1 playing, 0 paused. */
  type: 0 | 1 | 2
  video: string
}

/** A course's id is its position. */
export const courseNames = ['书法', '办公室瑜伽', '桥牌', '手机摄影']

/** A lesson without a topic is known by its number. */
const lessonsOf = (course: string, topics: string[]) =>
  topics.map((topic, id): ClassroomLesson => {
    // The third lesson of '瑜伽' has no topic, so its file is `瑜伽-3.mp4`, encoded for the address.
    const file = encodeURIComponent(`${course}-${topic || id + 1}.mp4`)
    return {
      id,
      title: `第${id + 1}课 ${topic}`.trim(),
      act: false,
      type: 2,
      video: `${serverConfig.lessonHost}/${file}`,
    }
  })

/**
 * The `fill` matters: `map` would skip the holes of a bare `Array(count)`.
 */
const numbered = (count: number) => Array<string>(count).fill('')

/**
 * Keys follow the order of `courseNames`, but the first argument is the prefix of the video files
 * and may differ from the name shown.
 */
export const classroomLessons = {
  one: lessonsOf('书法', numbered(21)),
  two: lessonsOf('瑜伽', numbered(20)),
  three: lessonsOf('桥牌', ['认识桥牌', '牌力与牌型', '开叫', '应叫', '首攻', '坐庄', '防守与记分']),
  four: lessonsOf('摄影', [
    '认识手机镜头',
    '对焦与曝光',
    '构图',
    '用光',
    '拍人像',
    '拍风景',
    '拍美食',
    '拍夜景',
    '拍运动',
    '后期修图',
  ]),
}
