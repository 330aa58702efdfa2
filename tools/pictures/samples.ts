/*
 * Describes the pictures of the sample records, namely banners, covers and people, in one table
 * from path to picture. Each group is written with short names that named turns into paths under
 * backend/media, and wide and cover fix the measures of the first two groups. The three results
 * are spread into one object. As the group's folder is part of each path, a name needs to be
 * unique only within its group: winter-warmth stands both among the banners and among the covers.
 */
import { lemon, lilac, mint, type Picture, type Pictures, rose, sand, sky } from './brush/picture'
import { banner, bust, portrait, scene } from './brush/shapes'

/**
 * Only the middle of the path comes from the caller; root and ending are fixed. With banners as
 * path, join-union becomes backend/media/banners/join-union.webp. Other records refer to a picture
 * by such a path, so renaming a row moves the picture away from whoever names the old one.
 */
const named = (path: string, rows: Record<string, Picture>): Pictures =>
  Object.fromEntries(Object.entries(rows).map(([name, picture]) => [`backend/media/${path}/${name}.webp`, picture]))

/**
 * Takes the lines of text as loose arguments and hands them to banner as one list. Ground and icon
 * therefore have to come first, and whatever follows them counts as text. Their order is kept: the
 * banners below give two short lines and then a longer one. The ground is a list of colours here,
 * where a cover takes a single one.
 */
const wide = (ground: string[], icon: string, ...lines: string[]) => banner(702, 288, ground, icon, lines)
/**
 * Everything after the ground is an icon name, kept in the given order; the covers below use two
 * or three. The size of 480 by 320 is set here for all of them, so a change reaches the whole
 * group.
 */
const cover = (ground: string, ...icons: string[]) => scene(480, 320, ground, icons)

/**
 * An unquoted word in first place is a colour from brush/picture, a quoted one is an icon. The
 * matchmaking cover uses both: rose is its ground and 'rose' one of its icons. Names with a hyphen
 * need quotes as keys, the others go without. Among the people, portrait takes the animals and
 * bust the persons, each with an icon and a ground.
 */
export const pictures: Pictures = {
  ...named('banners', {
    'join-union': wide(
      ['#f0543f', '#d3272a', '#c01f2a'],
      'handshake',
      '新就业形态劳动者',
      '入会集中行动',
      '一次申请，全程线上办理',
    ),
    'winter-warmth': wide(['#df5f2b', '#b93c1b', '#a32d1f'], 'snowman', '寒冬有爱', '工会送温暖', '走访慰问，一户不落'),
    'new-year-goods': wide(
      ['#e8465a', '#c0224a', '#9c1a40'],
      'shopping-bags',
      '职工普惠年货节',
      '好物直送到家',
      '会员专享价，1月5日开始',
    ),
    'care-hotline': wide(
      ['#2f9083', '#1b756b', '#155f58'],
      'sunflower',
      '心理关怀热线',
      '有人听你说',
      '每天 9:00 至 21:00，免费保密',
    ),
    'reading-room': wide(
      ['#5f80ea', '#4262d2', '#344eb3'],
      'books',
      '职工书屋',
      '好书免费读',
      '万册电子书，打开就能看',
    ),
  }),

  ...named('covers', {
    'winter-warmth': cover(rose, 'scarf', 'hot-beverage', 'snowflake'),
    'legal-aid': cover(sky, 'balance-scale', 'scroll'),
    reading: cover(mint, 'books', 'hot-beverage', 'glasses'),
    basketball: cover(sand, 'basketball', 'running-shoe', 'trophy'),
    'health-check': cover(mint, 'stethoscope', 'red-apple', 'beating-heart'),
    safety: cover(lemon, 'rescue-workers-helmet', 'safety-vest', 'warning'),
    craftsman: cover(sand, 'hammer-and-wrench', 'gear', 'sports-medal'),
    cinema: cover(lilac, 'clapper-board', 'popcorn', 'admission-tickets'),
    'new-year': cover(rose, 'red-paper-lantern', 'firecracker', 'red-envelope'),
    'summer-cooling': cover(sky, 'watermelon', 'beverage-box', 'sun'),
    'school-aid': cover(lemon, 'backpack', 'pencil', 'graduation-cap'),
    'job-fair': cover(sand, 'briefcase', 'memo', 'handshake'),
    delivery: cover(sky, 'motor-scooter', 'package', 'round-pushpin'),
    women: cover(rose, 'bouquet', 'tulip', 'sparkles'),
    choir: cover(lilac, 'microphone', 'musical-notes', 'musical-score'),
    calligraphy: cover(lemon, 'paintbrush', 'artist-palette', 'framed-picture'),
    training: cover(sky, 'laptop', 'notebook', 'light-bulb'),
    matchmaking: cover(rose, 'two-hearts', 'rose', 'love-letter'),
    hiking: cover(mint, 'mountain', 'hiking-boot', 'sun-behind-small-cloud'),
    'tree-planting': cover(mint, 'deciduous-tree', 'seedling', 'bird'),
    canteen: cover(sand, 'bento-box', 'steaming-bowl', 'chopsticks'),
    mind: cover(lilac, 'sunflower', 'relieved-face', 'rainbow'),
    policy: cover(sky, 'classical-building', 'page-facing-up', 'megaphone'),
    'skill-contest': cover(lemon, 'trophy', 'wrench', 'stopwatch'),
    'winter-parcel': cover(sand, 'coat', 'wrapped-gift', 'snowflake'),
    'coach-home': cover(sky, 'bus', 'luggage', 'house-with-garden'),
    overtime: cover(lemon, 'alarm-clock', 'abacus', 'coin'),
    contract: cover(mint, 'memo', 'fountain-pen', 'magnifying-glass-tilted-left'),
    wages: cover(sand, 'money-bag', 'receipt', 'check-mark-button'),
    'work-injury': cover(rose, 'ambulance', 'adhesive-bandage', 'clipboard'),
    bargaining: cover(lilac, 'handshake', 'chart-increasing', 'speech-balloon'),
    hotline: cover(mint, 'telephone', 'speech-balloon', 'red-heart'),
    'shift-talk': cover(sky, 'construction', 'megaphone', 'gloves'),
    invention: cover(mint, 'light-bulb', 'nut-and-bolt', 'gear'),
    apprentice: cover(lilac, 'toolbox', 'screwdriver', 'triangular-ruler'),
    joining: cover(rose, 'identification-card', 'mobile-phone', 'check-mark-button'),
    transfer: cover(mint, 'office-building', 'briefcase', 'card-index-dividers'),
    'aid-form': cover(lilac, 'clipboard', 'balance-scale', 'pen'),
    'family-file': cover(lemon, 'open-file-folder', 'house', 'red-heart'),
    thanks: cover(lilac, 'love-letter', 'bouquet', 'fountain-pen'),
    'last-ride': cover(sand, 'oncoming-bus', 'bouquet', 'bus-stop'),
    'hot-tea': cover(mint, 'teacup-without-handle', 'teapot', 'snowflake'),
  }),

  ...named('people', {
    bear: portrait('bear', rose),
    panda: portrait('panda', mint),
    fox: portrait('fox', sand),
    cat: portrait('cat-face', sky),
    rabbit: portrait('rabbit-face', lilac),
    tiger: portrait('tiger-face', lemon),
    penguin: portrait('penguin', sky),
    worker: bust('man-construction-worker', sand),
    doctor: bust('woman-health-worker', mint),
    lawyer: bust('man-office-worker', sky),
    counsellor: bust('woman-office-worker', rose),
    mechanic: bust('woman-mechanic', lilac),
  }),
}
