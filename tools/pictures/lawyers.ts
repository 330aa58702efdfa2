import { lemon, lilac, mint, type Pictures, rose, sand, sky } from './brush/picture'
import { banner, outline, tile } from './brush/shapes'

/** The homes of lawyers and counsellors. */
export const pictures: Pictures = {
  '/static/lawyerItem/swiper1.png': banner(702, 288, ['#4f7be8', '#3a5fd0', '#2f4bb0'], 'balance-scale', [
    '工会律师工作台',
    '为职工撑腰',
    '每一次解答，都有人在等',
  ]),
  '/static/lawyerItem/consultNews.png': tile('speech-balloon', sky),
  '/static/lawyerItem/aidNews.png': tile('bell', sand),
  '/static/lawyerItem/questionNews.png': tile('red-question-mark', rose),
  '/static/lawyerItem/consultRecords.png': tile('clipboard', mint),
  '/static/lawyerItem/aidRecords.png': tile('balance-scale', lilac),
  '/static/lawyerItem/questionRecords.png': tile('memo', lemon),
  '/static/lawyerItem/homePage.png': tile('house', rose),
  '/static/lawyerItem/profile.png': tile('identification-card', sky),
  '/static/lawyerItem/figures.png': tile('bar-chart', mint),
  '/static/lawyerItem/edit.png': outline('note-pencil', '#d4231f'),
  '/static/lawyerItem/upload.png': outline('camera-plus', undefined, 72),

  '/static/heartCare/heartCare_1.png': tile('speech-balloon', sky),
  '/static/heartCare/heartCare_2.png': tile('love-letter', rose),
  '/static/heartCare/heartCare_3.png': tile('clipboard', mint),
  '/static/heartCare/heartCare_4.png': tile('memo', sand),
  '/static/heartCare/heartCare_5.png': tile('house-with-garden', lilac),
}
