/** What every view of letters says when the letter box doesn't give them. */
export const notLoaded = { refusal: '获取信息失败', failure: '获取信息失败' }
