/** Both descriptions say the same; the newer one leaves out the help for those who are in employment. */
export const joinIntroduction = (helps: string) => [
  {
    title: '入会办理',
    paragraphs: [
      '所在企业已建立工会的职工，向本企业工会提出入会申请。',
      '所在企业还没有建立工会的职工，可以在这里以个人身份申请入会，市总工会会与您联系。',
    ],
  },
  {
    title: '加入工会的好处',
    paragraphs: [
      '维护您在工资、福利和社会保险方面的合法权益。',
      '为您提供法律咨询和法律援助。',
      '帮扶生活有困难的职工家庭。',
      '资助困难职工家庭的子女上学。',
      '帮助您找到合适的工作。',
      `参加市总工会的${helps}，遇到困难时获得补助。`,
      '参加丰富多彩的文化体育活动。',
      '参加各类技能培训，提升自己。',
    ],
  },
]
