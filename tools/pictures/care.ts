import { lemon, lilac, mint, type Pictures, rose, sand, sky } from './brush/picture'
import { portrait, scene, tile } from './brush/shapes'

/** The member's side of psychological care. */
export const pictures: Pictures = {
  '/static/my/logo.png': portrait('ph:hand-heart-fill', '#f03a36', '#ffffff'),
  '/static/heartCare_client/index/consult.png': tile('speech-balloon', sky),
  '/static/heartCare_client/index/test.png': tile('memo', sand),
  '/static/heartCare_client/index/games.png': tile('balloon', mint),
  '/static/heartCare_client/myTest/depression.png': scene(702, 288, sky, ['sun-behind-cloud', 'seedling', 'rainbow']),
  '/static/heartCare_client/myTest/anxiety.png': scene(702, 288, mint, ['relieved-face', 'herb', 'butterfly']),

  'backend/media/care/bubbles.webp': portrait('bubbles', sky),
  'backend/media/care/shredder.webp': portrait('wastebasket', sand),
  'backend/media/care/garden.webp': portrait('tulip', mint),
  'backend/media/care/breath.webp': portrait('lotus', lilac),

  'backend/media/covers/care-breath.webp': scene(480, 320, mint, ['teacup-without-handle', 'herb']),
  'backend/media/covers/care-home.webp': scene(480, 320, sand, ['house-with-garden', 'bicycle', 'musical-notes']),
  'backend/media/covers/care-rain.webp': scene(480, 320, sky, ['umbrella-with-rain-drops', 'seedling', 'rainbow']),
  'backend/media/covers/care-sleep.webp': scene(480, 320, lemon, ['sleeping-face', 'bed', 'crescent-moon']),
  'backend/media/covers/care-family.webp': scene(480, 320, rose, ['couch-and-lamp', 'two-hearts', 'potted-plant']),
  'backend/media/covers/care-talk.webp': scene(480, 320, rose, ['teddy-bear', 'red-heart', 'speech-balloon']),
}
