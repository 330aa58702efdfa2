/*
 * Lists the pictures of the health station, the help pages and medical mutual aid as data; the
 * shared shapes fill in sizes and places, and the drawing script reads the result through
 * `pictures`. Names that start with a slash land under public, the others start at the project
 * root. Files that exist are skipped unless their table is asked for, so a changed entry needs
 * `assistance` or `--all` on the command line.
 */
import { ink, lemon, lilac, mint, type Picture, type Pictures, red, rose, sand, sky } from './brush/picture'
import { banner, outline, scene, tile } from './brush/shapes'

/**
 * With a single icon in the list, scene adds no side icons: a white disc about 112 pixels wide,
 * then the icon at about 78 (144 × 0.54).
 */
const device = (icon: string, ground: string) => scene(144, 144, ground, [icon])

/**
 * Keys are bare file names: '01' becomes /static/HealthStation/01.png below, so its quotes and
 * leading zero matter.
 */
const station: Record<string, Picture> = {
  title: banner(702, 300, mint, 'stethoscope', ['职工健康驿站', '健康工作，幸福生活']),
  '01': device('microscope', sky),
  '02': device('magnet', rose),
  '03': device('high-voltage', lemon),
  '04': device('person-in-lotus-position', mint),
  '05': device('herb', sand),
  '06': device('sun', sky),
  '07': device('musical-notes', lilac),
  '08': device('yin-yang', mint),
  '09': device('light-bulb', lilac),
  '10': tile('round-pushpin', rose),
  '11': tile('telephone-receiver', sky),
  '12': tile('alarm-clock', sand),
  '13': scene(640, 360, sky, ['hospital', 'deciduous-tree', 'sun']),
  '14': scene(640, 400, sky, ['clipboard', 'stethoscope', 'red-heart']),
  '15': scene(640, 400, mint, ['mobile-phone', 'magnifying-glass-tilted-left', 'speech-balloon']),
}

/**
 * Where scene gets undefined for the ground, the tint is passed as the halo instead: the file
 * stays see-through and just the disc is coloured.
 */
export const pictures: Pictures = {
  ...Object.fromEntries(
    Object.entries(station).map(([name, picture]) => [`/static/HealthStation/${name}.png`, picture]),
  ),

  '/static/assistance/hardship.png': scene(216, 160, undefined, ['house-with-garden', 'seedling', 'red-heart'], rose),
  '/static/assistance/study.png': scene(216, 160, undefined, ['graduation-cap', 'books', 'seedling'], sand),
  '/static/img/sign.png': outline('signature', red),
  '/static/img/sign1.png': scene(560, 360, undefined, ['page-facing-up', 'fountain-pen'], sand),

  '/static/dabing/top.png': banner(750, 320, sky, 'hospital', ['职工医疗互助', '无病我帮人，有病人帮我']),
  '/static/dabing/records.png': tile('clipboard', sand),
  '/static/dabing/hospital.png': tile('ambulance', rose),
  '/static/dabing/chronic.png': tile('pill', mint),
  '/static/dabing/sent.png': scene(480, 360, undefined, ['check-mark-button', 'page-facing-up', 'sparkles'], mint),

  'backend/media/assistance/bill.webp': scene(480, 480, sand, ['receipt', 'pill']),
  'backend/media/assistance/signature.webp': {
    width: 300,
    height: 120,
    ground: '#ffffff',
    marks: [{ icon: 'ph:signature-light', size: 120, colour: ink }],
  },
}
