import { mint, pale, type Pictures, red, rose, sand, sky } from './brush/picture'
import { banner, outline, scene, tile } from './brush/shapes'

export const pictures: Pictures = {
  '/static/qm/qm.png': {
    width: 300,
    height: 120,
    radius: 16,
    ground: '#f5f6f8',
    marks: [{ icon: 'ph:signature', size: 72, at: [72, 60], colour: pale }],
    texts: [{ text: '尚未签名', size: 30, at: [124, 71], colour: '#5f646e' }],
  },

  '/static/img/rh_s_1.png': scene(750, 460, undefined, ['hourglass-not-done', 'memo', 'sun'], sand),
  '/static/img/rh_s_2.png': scene(750, 460, undefined, ['envelope', 'pencil', 'cloud'], rose),

  '/static/desc/ruhui.png': banner(750, 320, rose, 'handshake', ['加入工会', '有个温暖的家']),
  '/static/img/grrh.png': banner(750, 320, sand, 'house-with-garden', ['加入工会', '有困难，找娘家人']),
  '/static/desc/zhuanhui.png': banner(750, 320, sky, 'houses', ['转会办理', '换了单位，家还在']),
  '/static/img/zhuanhui.jpg': banner(750, 320, mint, 'luggage', ['转会办理', '关系跟着你走']),
  '/static/img/dian.jpg': { ...outline('dot-outline-fill', red, 32), ground: '#ffffff' },
  '/static/img/litpic2.png': tile('houses', sky),
}
