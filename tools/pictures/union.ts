/*
 * Lists the pictures of the union pages, such as joining, transfer, founding a union and the
 * services for members, each under its full path. Most are banners of one size, 750 by 320, with a
 * ground, an icon and two lines of text. Two entries are not plain calls: the empty signature
 * field is written out as a picture, and the dot extends what outline returns.
 */
import { lilac, mint, pale, type Pictures, red, rose, sand, sky } from './brush/picture'
import { banner, outline, scene, tile } from './brush/shapes'

/**
 * In the signature field the text starts its own position at x 124, to the right of the icon's 72,
 * so a larger icon or a longer text has to fit the width of 300. The dot is saved as a JPEG, which
 * knows no transparency; its white ground is set after the spread so that it wins over any ground
 * that outline gives.
 */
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
  '/static/img/frzgbl.png': banner(750, 320, sky, 'classical-building', ['法人资格办理', '基层工会，依法登记']),
  '/static/desc/faren.png': banner(750, 320, lilac, 'scroll', ['法人资格', '网上申请，进度可查']),
  '/static/img/dwjh.png': banner(750, 320, sand, 'office-building', ['单位建会', '哪里有职工，哪里有工会']),
  '/static/desc/woyaojianhui.png': banner(750, 320, rose, 'factory', ['单位建会', '给职工安一个家']),
  '/static/jianhui/newDept.png': banner(750, 320, mint, 'office-building', ['申请建会', '网上填报，一次办好']),
  '/static/desc/bianmin.png': banner(750, 320, mint, 'toolbox', ['便民服务', '生活小事，就近解决']),
  '/static/desc/choujiang.png': banner(750, 320, rose, 'wrapped-gift', ['会员抽奖', '做任务，赢好礼']),
  '/static/desc/chunsonggangwei.png': banner(750, 320, mint, 'briefcase', ['春送岗位', '好工作送到身边']),
  '/static/desc/jifen.png': banner(750, 320, sand, 'coin', ['会员积分', '天天参与，积少成多']),
  '/static/desc/jineng.png': banner(750, 320, sky, 'trophy', ['技能竞赛', '比技艺，当工匠']),
  '/static/desc/jinqiu.png': banner(750, 320, sand, 'graduation-cap', ['春雨助学', '陪孩子走进校园']),
  '/static/desc/tian.png': banner(750, 320, lilac, 'light-bulb', ['提案建议', '您的声音有回响']),
  '/static/desc/wangluo.png': banner(750, 320, sky, 'laptop', ['干部培训', '随时随地学业务']),
  '/static/desc/zhigong.png': banner(750, 320, sand, 'books', ['职工书屋', '好书常伴左右']),
  '/static/desc/zhigongxuexi.png': banner(750, 320, lilac, 'open-book', ['职工学习', '大讲堂开到手机上']),
  '/static/img/renlian_r.png': tile('page-facing-up', sky),
  '/static/img/dian.jpg': { ...outline('dot-outline-fill', red, 32), ground: '#ffffff' },
  '/static/img/litpic2.png': tile('houses', sky),
}
