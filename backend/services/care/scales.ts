import { SelfTest } from '../../../src/services/care/codes'

/** A scale for showing the app: its statements are our own, and no clinic has tried them. */
export interface Scale {
  type: SelfTest
  dictionary: string
  /** Each with the lowest standard score that belongs to it, rising. */
  levels: [from: number, title: string][]
  /** The more often these hold, the higher the score. */
  burdens: string[]
  /** These count the other way round. */
  reliefs: string[]
}

export const frequencies = ['几乎没有', '偶尔如此', '经常如此', '几乎每天']

export const scales: Scale[] = [
  {
    type: SelfTest.depression,
    dictionary: 'sdsFlag',
    levels: [
      [0, '无抑郁倾向'],
      [53, '轻度抑郁倾向'],
      [63, '中度至重度抑郁倾向'],
      [83, '极重度抑郁倾向'],
    ],
    burdens: [
      '闹钟响了，我找不到起床的理由。',
      '别人说笑的时候，我像隔着一层玻璃。',
      '朋友发来的消息，我拖着不想回。',
      '休息了一整天，还是缓不过劲来。',
      '出了一点差错，我会责怪自己很久。',
      '连中午吃什么，我都懒得去想。',
      '洗衣、收拾屋子这些小事，我一拖再拖。',
      '我在人前强打精神，一个人时就垮下来。',
      '一段话要看好几遍，我才看得进去。',
      '我觉得自己在拖累身边的人。',
      '下班以后，我只想一个人躺着。',
      '我反复想起过去那些后悔的事。',
      '每一天对我来说都差不多，灰蒙蒙的。',
      '被人夸奖时，我觉得自己配不上。',
      '我觉得说出来也不会有人懂。',
    ],
    reliefs: [
      '一天里总有一两件小事让我开心。',
      '我会盘算休息日去做点什么。',
      '做完一件事，我会在心里肯定自己。',
      '我愿意主动找人说说话。',
      '遇到不顺，我相信总会有办法。',
    ],
  },
  {
    type: SelfTest.anxiety,
    dictionary: 'sasFlag',
    levels: [
      [0, '无焦虑倾向'],
      [51, '轻度焦虑倾向'],
      [60, '中度至重度焦虑倾向'],
      [80, '极重度焦虑倾向'],
    ],
    burdens: [
      '手机一响，我就担心是坏消息。',
      '做完的工作，我要反复检查才放心。',
      '事情还没开始，我已经想到了最坏的结果。',
      '躺下以后，我还在脑子里排练明天的事。',
      '我发现自己不知不觉咬着牙、耸着肩。',
      '排队或等人的几分钟，对我来说很难熬。',
      '我反复琢磨自己是不是说错了话。',
      '计划临时有变，我会半天定不下神。',
      '因为怕出错，我躲开本来能做的事。',
      '家人晚一点回消息，我就胡思乱想。',
      '闲下来的时候，我反而觉得不踏实。',
      '轮到我当众说话，脑子会一片空白。',
      '我一遍遍问别人“这样没问题吧”。',
      '一件担心的事刚过去，另一件又冒出来。',
      '我总觉得时间不够，像被什么追着。',
    ],
    reliefs: [
      '下班以后，我能把工作放在一边。',
      '我能不慌不忙地吃完一顿饭。',
      '事情多的时候，我能一件一件来。',
      '没有把握的事，我也愿意先试试。',
      '紧张过后，我能很快松弛下来。',
    ],
  },
]
