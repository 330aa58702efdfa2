/*
 * Gathers the pictures of the legal pages into one table from file path to picture. Most rows are
 * written as short names grouped by folder; within turns each group into full paths, and the
 * spreads pour the groups into one flat object, where a path given twice would keep only the later
 * picture. Paths under /static and paths under backend/media share that table.
 */
import { lemon, lilac, mint, type Picture, type Pictures, rose, sand, sky } from './brush/picture'
import { banner, bust, outline, scene, tile } from './brush/shapes'

/**
 * Puts in the slash and the dot itself, so folder and ending come without them: fang in
 * backend/media/experts with webp becomes backend/media/experts/fang.webp.
 */
const within = (folder: string, ending: string, rows: Record<string, Picture>): Pictures =>
  Object.fromEntries(Object.entries(rows).map(([name, picture]) => [`${folder}/${name}.${ending}`, picture]))

/**
 * This red belongs to this file alone; it is not the red that brush/picture exports.
 */
const [red, green, blue, amber] = ['#f03a36', '#1f9d62', '#3478f6', '#d97a06']
/**
 * Appends -fill, so callers pass the bare name: clock asks for clock-fill.
 */
const step = (icon: string, colour: string) => outline(`${icon}-fill`, colour)

/**
 * The progress names stay in quotes because their leading zero is part of the file name, as in
 * 02.png.
 */
export const pictures: Pictures = {
  'backend/media/covers/law-book.webp': scene(480, 320, sand, ['open-book', 'balance-scale', 'light-bulb']),
  ...within('backend/media/experts', 'webp', {
    fang: bust('woman-judge', lilac),
    han: bust('man-judge', sand),
    gu: bust('man-teacher', mint),
    ye: bust('woman-teacher', lemon),
    contract: scene(480, 480, sky, ['page-with-curl', 'fountain-pen']),
    payslip: scene(480, 480, sand, ['receipt', 'coin']),
    'law-duty': banner(702, 288, ['#4f7be8', '#3a5fd0', '#2f4bb0'], 'balance-scale', [
      '工会律师在线',
      '有事随时问',
      '每天 9:00 至 21:00，咨询免费',
    ]),
    'law-wages': banner(702, 288, ['#f0543f', '#d3272a', '#c01f2a'], 'money-bag', [
      '被欠薪',
      '找工会',
      '援助申请优先受理',
    ]),
  }),
  ...within('/static/legalService_client/home', 'png', {
    consult: tile('speech-balloon', sky),
    question: tile('red-question-mark', sand),
    aid: tile('balance-scale', mint),
  }),
  ...within('/static/legalService_client/progress', 'png', {
    '02': step('paper-plane-tilt', blue),
    '03': step('check-circle', green),
    '04': step('clock', amber),
    '05': step('minus-circle', red),
    '06': step('hourglass-medium', amber),
    '07': step('user-circle-check', green),
    '08': step('x-circle', red),
    '09': step('star', amber),
  }),
  ...within('/static/fileImg', 'png', {
    doc: outline('file-doc', blue, 72),
    docx: outline('file-doc', blue, 72),
    pdf: outline('file-pdf', red, 72),
    ppt: outline('file-ppt', amber, 72),
    pptx: outline('file-ppt', amber, 72),
    xls: outline('file-xls', green, 72),
    xlsx: outline('file-xls', green, 72),
  }),
  ...within('/static/classroom', 'png', {
    classroom_1: scene(480, 300, sky, ['television', 'books', 'light-bulb']),
    classroom_2: tile('open-book', rose),
    play_1: outline('play-circle'),
    play_2: outline('waveform', red),
    play_3: outline('pause-circle', red),
  }),
}
