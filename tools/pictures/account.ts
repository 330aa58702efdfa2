/*
 * A table from picture paths to descriptions of what to draw, put together from shared shapes or
 * written out in full; nothing is drawn here.
 */
import { mint, type Picture, type Pictures, rose, sky } from './brush/picture'
import { banner, outline, scene } from './brush/shapes'

/**
 * The two sides of a card mirror each other: with iconLeft the icon sits at 150 and the text lines
 * at 500, else at 506 and 170. Disc and camera share the centre, 328 by 207, half of 656 by 414.
 */
const idCard = (ground: string, colour: string, icon: string, iconLeft: boolean): Picture => ({
  width: 656,
  height: 414,
  radius: 28,
  ground,
  marks: [
    { icon: `ph:${icon}`, size: 190, at: [iconLeft ? 150 : 506, 207], colour, opacity: 0.45 },
    { icon: 'ph:text-align-left', size: 190, at: [iconLeft ? 500 : 170, 207], colour, opacity: 0.35 },
    { icon: 'ph:circle-fill', size: 150, at: [328, 207], colour: '#ffffff' },
    { icon: 'ph:camera-fill', size: 72, at: [328, 207], colour },
  ],
})

export const pictures: Pictures = {
  '/static/img/login_bg.png': { width: 750, height: 660, ground: ['#ffe3df', '#ffffff'], down: true },
  '/static/img/dian-d.png': outline('dot-outline-fill', '#c9ced6', 48),
  '/static/img/ok.png': outline('check-circle-fill', '#1f9d61', 48),
  '/static/img/tuzi3.png': scene(750, 460, undefined, ['rabbit-face', 'rocket', 'sparkles'], rose),
  '/static/img/idcard_1.png': idCard(sky, '#5b7fd6', 'user-fill', false),
  '/static/img/idcard_2.png': idCard(rose, '#e0625d', 'seal-fill', true),
  '/static/img/wdfu_bg.png': banner(750, 300, mint, 'clipboard', ['我的服务', '入会、转会，办到哪一步随时看']),
}
