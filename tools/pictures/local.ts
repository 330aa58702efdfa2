/*
 * Describes the pictures of the bianming pages and the local media in one table from path to
 * picture. Small helpers fix the size, colour or icon style that a family of pictures shares, so
 * that a row names only what differs. Two calls of named then turn the short names into full
 * paths, and their results are spread into the exported object. The helpers only build
 * descriptions; nothing here writes a file.
 */
import { grey, lemon, lilac, mint, type Picture, type Pictures, red, rose, sand, sky } from './brush/picture'
import { banner, outline, portrait, scene, tile } from './brush/shapes'

/**
 * Takes the path as a function, so each group decides for itself what stands before and after the
 * name: btn1 becomes /static/bianming/btn1.png, sofa becomes backend/media/local/sofa.webp. The
 * picture itself passes through unchanged.
 */
const named = (file: (name: string) => string, rows: Record<string, Picture>): Pictures =>
  Object.fromEntries(Object.entries(rows).map(([name, picture]) => [file(name), picture]))

/**
 * Makes two entries for each icon, a plain one ending in _1 and a filled red one ending in _2. The
 * index starts at 0 and the names at 1, so house gives tab1_1 and tab1_2 and user gives tab4_1 and
 * tab4_2. The order of the icons therefore decides which tab gets which picture. flatMap leaves
 * one flat list of eight pairs, as Object.fromEntries needs it below.
 */
const tabs = ['house', 'plus-circle', 'chat-circle-dots', 'user'].flatMap((icon, index) => [
  [`tab${index + 1}_1`, outline(icon)],
  [`tab${index + 1}_2`, outline(`${icon}-fill`, red)],
])
/**
 * Adds -duotone to the bare name, so star asks for star-duotone in red at size 64.
 */
const tool = (icon: string) => outline(`${icon}-duotone`, red, 64)
/**
 * The icon grows with the height alone: 64 on the usual 160 by 160, 80 on the wider 320 by 200 of
 * the identity cards. The ph: prefix is added here, so callers leave it out.
 */
const addTile = (icon: string, width = 160, height = 160): Picture => ({
  width,
  height,
  ground: '#f5f6f8',
  marks: [{ icon: `ph:${icon}`, size: height * 0.4, colour: grey }],
})
/**
 * The icons come as loose arguments after the ground and reach scene as one list, in the order
 * given.
 */
const photo = (ground: string, ...icons: string[]) => scene(480, 400, ground, icons)
/**
 * Icon and caption share x 240, half the width of 480, so a new width needs new positions too. The
 * caption stands at y 258 of 304, below the icon's 128.
 */
const paper = (ground: string, icon: string, text: string): Picture => ({
  width: 480,
  height: 304,
  ground,
  marks: [{ icon, size: 160, at: [240, 128] }],
  texts: [{ text, size: 30, at: [240, 258], colour: grey, centred: true }],
})

/**
 * The tab entries are spread in first, so a row of the same name further down would replace them.
 */
export const pictures: Pictures = {
  ...named(name => `/static/bianming/${name}.png`, {
    ...Object.fromEntries(tabs),

    btn1: tile('broom', mint),
    btn2: tile('hammer-and-wrench', sky),
    btn3: tile('delivery-truck', sand),
    btn4: tile('busts-in-silhouette', lilac),
    btn5: tile('briefcase', rose),
    btn6: tile('sponge', mint),
    btn7: tile('memo', lemon),

    mybtn1: tool('paper-plane-tilt'),
    mybtn2: tool('warning-circle'),
    mybtn3: tool('star'),
    mybtn4: tool('clock-counter-clockwise'),
    mybtn5: tool('seal-check'),
    mybtn6: tool('tray-arrow-down'),
    mybtn7: tool('read-cv-logo'),
    mybtn8: tool('envelope-simple-open'),
    mybackimg: { width: 375, height: 300, ground: ['#ffe0dd', '#fbecec', '#f5f6f8'], down: true },

    select: outline('magnifying-glass'),
    message: outline('chat-circle-dots', '#1f2329'),
    icon_warning: outline('warning', red),
    icon_call: outline('phone-call', red),
    icon_chat: outline('chat-circle-dots', '#ffffff'),
    icon_dianhua: outline('phone-call'),
    icon_liaotian: outline('chat-circle-dots'),
    icon_goutong: outline('chats-circle', red),
    icon_chat_call: outline('phone-call', red),
    icon_chat_resume: outline('read-cv-logo', red),
    icon_add: outline('plus'),

    published: { width: 360, height: 360, marks: [{ icon: 'ph:check-circle-fill', size: 260, colour: '#22a45d' }] },
    nologo: portrait('ph:storefront-duotone', sand, '#d9a04a'),
    icon_personal_img: addTile('camera-plus'),
    icon_add_photo: addTile('camera-plus'),
    icon_qua_add: addTile('plus'),
    icon_idcard_fw: addTile('identification-card', 320, 200),
    icon_idcard_back: addTile('credit-card', 320, 200),
    icon_25_btn1: tile('convenience-store', sand),
    icon_25_btn2: tile('identification-card', sky),
  }),

  ...named(name => `backend/media/local/${name}.webp`, {
    'banner-jobs': banner(702, 288, ['#f0543f', '#d3272a', '#c01f2a'], 'briefcase', [
      '家门口的好工作',
      '每周上新',
      '单位经过授权，求职全程免费',
    ]),
    'banner-cleaning': banner(702, 288, ['#2f9083', '#1b756b', '#155f58'], 'broom', [
      '干干净净',
      '迎新家',
      '认证保洁上门，会员另有优惠',
    ]),
    'banner-skills': banner(702, 288, ['#5f80ea', '#4262d2', '#344eb3'], 'toolbox', [
      '有手艺',
      '来接单',
      '认证就能发布，不收佣金',
    ]),

    cleaning: photo(mint, 'broom', 'bucket', 'sparkles'),
    bubbles: photo(sky, 'soap', 'sponge', 'bubbles'),
    sofa: photo(sand, 'couch-and-lamp', 'potted-plant', 'sparkles'),
    window: photo(sky, 'window', 'sponge', 'sun'),
    wardrobe: photo(lilac, 'basket', 't-shirt', 'coat'),
    kitchen: photo(lemon, 'cooking', 'sponge', 'fire'),
    cooling: photo(sky, 'snowflake', 'wrench', 'thermometer'),
    tools: photo(rose, 'toolbox', 'screwdriver', 'gear'),
    plug: photo(lemon, 'electric-plug', 'screwdriver', 'light-bulb'),
    moving: photo(sand, 'delivery-truck', 'package', 'house'),
    boxes: photo(lilac, 'package', 'chair', 'potted-plant'),
    van: photo(mint, 'minibus', 'luggage', 'package'),
    evidence: photo(sand, 'receipt', 'mobile-phone'),

    'logo-shop': portrait('shopping-cart', rose),
    'logo-truck': portrait('articulated-lorry', sand),
    'logo-home': portrait('house-with-garden', mint),
    'logo-sail': portrait('sailboat', sky),
    'logo-gear': portrait('factory', lilac),
    'logo-bowl': portrait('steaming-bowl', lemon),

    certificate: paper(sand, 'scroll', '职业技能等级证书（样例）'),
    'id-front': paper(sky, 'identification-card', '身份证正面（样例）'),
    'id-back': paper(sky, 'classical-building', '身份证反面（样例）'),
  }),
}
