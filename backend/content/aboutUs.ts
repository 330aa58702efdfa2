/** Texts of the channels that show no list of articles. */
export const aboutFederation = `
<p style="text-align:center"><img src="/u/cms/banners/join-union.webp" alt="" style="width:120px"></p>
<p style="font-size:20px">Quenlo市总工会是全市各级工会的领导机关，联系着城市里每一位用双手创造生活的人。</p>
<p><span style="font-size:20px">我们的工作可以用四句话来说：</span></p>
<ul><li>职工有难处，有人管；</li><li>职工有委屈，有人帮；</li><li>职工想学习，有地方；</li><li>职工有本领，有舞台。</li></ul>
<p>目前，全市有基层工会四千三百余家、会员九十六万人，户外劳动者驿站二百一十四座，职工书屋一百八十间。</p>
<h3>联系我们</h3>
<table><tbody><tr><td width="120px">服务热线</td><td>0999-8812000（每天8:00至20:00）</td></tr><tr><td>服务大厅</td><td>Quenlo市同心路1号职工服务中心一楼</td></tr><tr><td>办公时间</td><td>工作日9:00至17:30，中午不休息</td></tr></tbody></table>`

/**
 * The totals are typed in, not computed, so a changed row needs a new sum: 1862 + 1374 + 695 + 803
 * + 246 = 4980 for last year, and 5150 for this one. The paragraph below explains two of the rows
 * and must still agree with them.
 */
export const budget = `
<p style="font-size:20px">按照公开透明的原则，现将市总工会本年度预算和上年度决算的主要内容公布如下。</p>
<table><thead><tr><th>项目</th><th>上年决算（万元）</th><th>本年预算（万元）</th></tr></thead><tbody>
<tr><td>职工活动与培训</td><td>1862</td><td>1950</td></tr><tr><td>帮扶与慰问</td><td>1374</td><td>1480</td></tr><tr><td>维权与法律援助</td><td>695</td><td>760</td></tr>
<tr><td>阵地建设</td><td>803</td><td>720</td></tr><tr><td>日常运转</td><td>246</td><td>240</td></tr><tr><td><strong>合计</strong></td><td><strong>4980</strong></td><td><strong>5150</strong></td></tr></tbody></table>
<p>帮扶支出增加，主要用于大病职工救助和返乡专车；阵地建设减少，是因为新建驿站已大部分完工。</p>
<p>需要查阅明细的会员，可以到职工服务中心申请，当场提供。</p>`

/**
 * The title holds the person's name, and the summary opens with their post. The icon is a bare
 * name, without folder or extension.
 */
export const leaders = [
  { title: '周予安', summary: '主席。主持全面工作。每月第一个星期三在职工服务中心接待来访。', icon: 'counsellor' },
  { title: '沈知行', summary: '副主席。负责组织建设、新就业形态劳动者入会和基层工作。', icon: 'lawyer' },
  { title: '何素问', summary: '副主席。负责女职工、帮扶救助、心理关怀和职工医疗互助。', icon: 'doctor' },
  { title: '江一苇', summary: '副主席。负责劳动竞赛、技能培训和劳动保护。', icon: 'worker' },
  { title: '叶清和', summary: '经费审查委员会主任。负责经费审查和资产监督。', icon: 'penguin' },
]

/**
 * The texts go in as markup, so a literal angle bracket or ampersand must be written as an entity.
 * Joining with an empty string keeps commas from showing between the list items.
 */
const office = (duty: string, tasks: string[], room: string) =>
  `<p><strong>主要职责</strong></p><p>${duty}</p><ul>${tasks.map(task => `<li>${task}</li>`).join('')}</ul><p>办公地点：职工服务中心${room}</p>`

/**
 * The texts are built once, while the module loads, so the office helper must stay above this
 * list.
 */
export const offices: [name: string, text: string][] = [
  [
    '办公室',
    office('保障机关运转，把大家的来信来电送到该办的人手里。', ['文件与会议', '来信来访', '信息公开'], '五楼501室'),
  ],
  ['组织工作部', office('指导单位建会，帮助职工入会、转会。', ['建会与换届', '会员管理', '工会干部培训'], '四楼402室')],
  [
    '权益保障部',
    office('职工遇到难处时，第一个伸手的部门。', ['困难帮扶', '集体协商', '法律援助', '心理关怀'], '一楼服务大厅'),
  ],
  [
    '劳动保护部',
    office('让每个人高高兴兴上班，平平安安回家。', ['安全检查', '职业健康', '高温与低温保护'], '四楼406室'),
  ],
  [
    '宣教网络部',
    office('讲好普通劳动者的故事，办好书屋、夜校和这个应用。', ['宣传与文体活动', '职工书屋', '网上服务'], '三楼305室'),
  ],
  ['女职工部', office('为女职工说话，也为孩子们想办法。', ['特殊保护', '妈妈小屋', '寒暑假托管'], '三楼301室')],
]
