/*
 * Describes the pictures that several parts of the app use: its icons, placeholders, play and
 * corner marks, default portraits and empty-page scenes. Helpers derive sizes from the canvas
 * where a motif occurs in more than one size, and the table at the end gives each picture its
 * path. One entry, the turning wheel, is a list of frames instead of a single picture.
 */
import { lilac, type Mark, pale, type Picture, type Pictures, red, rose, sand } from './brush/picture'
import { portrait, scene } from './brush/shapes'

/**
 * The icon takes 0.3 of the height, so 96 on a canvas 320 high.
 */
const placeholder = (width: number, height: number, icon: string): Picture => ({
  width,
  height,
  ground: '#f0f2f5',
  marks: [{ icon: `ph:${icon}`, size: height * 0.3, colour: '#c9ced6' }],
})

/**
 * The triangle's x is 59, three to the right of the middle at 56; its y is the exact middle. The
 * table uses this one object under three paths, so a change shows in all of them.
 */
const playMark: Picture = {
  width: 112,
  height: 112,
  marks: [
    { icon: 'ph:circle-fill', size: 136, colour: '#1f2329', opacity: 0.5 },
    { icon: 'ph:play-fill', size: 56, at: [59, 56], colour: '#ffffff' },
  ],
}

const cornerMark = (icon: string, colour: string): Picture => ({
  width: 48,
  height: 48,
  marks: [
    { icon: 'ph:circle-fill', size: 44, colour: '#ffffff' },
    { icon: `ph:${icon}`, size: 54, colour },
  ],
})

/** The app's own mark: a white house with a heart in it. `share` is what it takes of the width. */
const appIcon = (size: number, share: number, radius = 0): Picture => ({
  width: size,
  height: size,
  radius,
  ground: red,
  marks: [
    { icon: 'ph:house-simple-fill', size: size * share, colour: '#ffffff' },
    { icon: 'ph:heart-fill', size: size * share * 0.42, at: [size / 2, size * (0.5 + share * 0.09)], colour: red },
  ],
})

/** A wheel that turns calmly beside a crane. It has eight teeth: after an eighth of a turn the first frame follows. */
const building = [0, 5, 10, 15, 20, 25, 30, 35, 40].map((turn): Picture => {
  // Built anew for each turn; only the wheel differs between the frames.
  const site = scene(750, 460, '#ffffff', ['building-construction', 'potted-plant'], sand)
  // Eight teeth repeat every 45 degrees. The turns end at 40, since 45 would look like 0 and show
  // the same frame twice.
  const wheel: Mark = { icon: 'gear', size: 110, at: [545, 128], turn }
  // Copies the scene and its marks instead of adding to them, and appends the wheel as the last
  // mark. A scene without marks counts as an empty list.
  return { ...site, marks: [...(site.marks ?? []), wheel] }
})

/**
 * The last two app icons give no radius and so keep square corners. The maskable one also has a
 * smaller house, 0.6 of 512 or about 307, which leaves more room for a mask to cut into.
 */
export const pictures: Pictures = {
  '/favicon.svg': appIcon(64, 0.8, 16),
  '/static/app/icon-192.png': appIcon(192, 0.78, 44),
  '/static/app/icon-512.png': appIcon(512, 0.78, 116),
  '/static/app/icon-maskable-512.png': appIcon(512, 0.6),
  '/static/app/apple-touch-icon.png': appIcon(180, 0.72),

  '/static/loading.png': placeholder(480, 320, 'image'),
  '/static/newtab/loading.png': placeholder(480, 320, 'image'),
  '/static/loading/nopic.png': placeholder(702, 288, 'image-broken'),
  '/static/loading/jsz.gif': building,

  '/static/img/play.png': playMark,
  '/static/classroom/play.png': playMark,
  '/static/tabimg/newcat/play.png': playMark,
  '/static/add.png': cornerMark('plus-circle-fill', red),
  '/static/del.png': cornerMark('minus-circle-fill', pale),

  '/static/img/smavt.png': portrait('bear', sand),
  '/static/my/def_avat.png': portrait('ph:user-fill', rose, '#f2a5a1'),
  '/static/hlimg/avatar_d.png': portrait('koala', lilac),

  '/static/img/nomsg.png': scene(
    750,
    460,
    undefined,
    ['open-mailbox-with-lowered-flag', 'potted-plant', 'cloud'],
    '#eef0f3',
  ),
  '/static/hlimg/tuzi.png': scene(750, 460, undefined, ['rabbit-face', 'carrot', 'four-leaf-clover'], '#eef0f3'),
}
