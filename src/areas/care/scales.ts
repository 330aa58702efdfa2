import { SelfTest } from '@/services/care/codes'
import type { SelfTestScore } from '@/services/care/selfTests'

interface Scale {
  name: string
  /** What it asks about. */
  about: string
  picture: string
  /** The service's dictionary of its levels. */
  dictionary: string
  explanation: string
}

const origin = '本测试为职工心理培训中心常用心理测验中的演示量表。'

export const scales: Record<SelfTest, Scale> = {
  [SelfTest.depression]: {
    name: 'SDS抑郁自评量表',
    about: '最近一周，心情和精力怎么样',
    picture: '/static/heartCare_client/myTest/depression.png',
    dictionary: 'sdsFlag',
    explanation:
      '按照全国常模，总粗分的正常上限为41分，标准分的分界值为53分。标准分低于53分属于正常状态；高于53分说明有抑郁症状，' +
      '分数越高症状越重，可能需要心理咨询，甚至在医生指导下服药。正式量表会报告抑郁程度指数，分为无、轻度、中度至重度、极重度。' +
      origin,
  },
  [SelfTest.anxiety]: {
    name: 'SAS焦虑自评量表',
    about: '最近一周，是否常常紧张和担心',
    picture: '/static/heartCare_client/myTest/anxiety.png',
    dictionary: 'sasFlag',
    explanation:
      '按照最新的全国常模，总粗分的正常上限为40分，标准分的分界值为50分。标准分低于50分属于正常状态；高于50分说明有焦虑症状，' +
      '分数越高症状越重，可能需要心理咨询，或在医生指导下服药。正式量表会报告焦虑程度指数，分为无、轻度、中度至重度、极重度。' +
      origin,
  },
}

/** What the result page is opened with. `delta` is the number of pages back from there to the care home. */
export const resultOf = ({ type, roughScore, sumScore, result }: SelfTestScore, delta: number) => ({
  type,
  roughScore,
  sumScore,
  result,
  delta,
})
