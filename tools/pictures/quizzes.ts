/*
 * Lists the pictures of the questionnaire pages and of the sample quizzes, each under its full
 * path. No helper builds the paths here, so a key is exactly the path that a page or record has to
 * name.
 */
import { lilac, mint, type Pictures, red, rose, sand, sky } from './brush/picture'
import { outline, scene, tile } from './brush/shapes'

/**
 * The two submit scenes pass undefined as ground, which holds its place so that the icons stay the
 * fourth argument. The quiz covers do name a ground and share one size, 480 by 280.
 */
export const pictures: Pictures = {
  '/static/wenjuandiaocha/dati_1.png': tile('graduation-cap', sand),
  '/static/wenjuandiaocha/dati_2.png': tile('memo', sky),
  '/static/wenjuandiaocha/dati_3.png': tile('ballot-box-with-ballot', rose),
  '/static/wenjuandiaocha/dati_4.png': tile('bar-chart', mint),
  '/static/wenjuandiaocha/time.png': outline('timer', red),
  '/static/wenjuandiaocha/renwu.png': outline('squares-four'),
  '/static/wenjuandiaocha/submit_ok.png': scene(480, 360, undefined, ['clipboard', 'check-mark-button', 'sparkles']),
  '/static/wenjuandiaocha/submit_no.png': scene(480, 360, undefined, ['clipboard', 'warning']),
  'backend/media/quizzes/extinguisher.webp': scene(480, 280, sand, ['fire-extinguisher', 'fire']),
  'backend/media/quizzes/harbour.webp': scene(480, 280, sky, ['ship', 'water-wave', 'sun']),
  'backend/media/quizzes/metro.webp': scene(480, 280, lilac, ['metro', 'briefcase', 'crescent-moon']),
  'backend/media/quizzes/crane.webp': scene(480, 280, mint, ['building-construction', 'construction-worker', 'cloud']),
}
