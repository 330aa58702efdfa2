/** An ID number keeps its region and its end, anything shorter its last four places. */
export const maskIdNumber = (text = '') =>
  text.length < 15 ? text.replace(/.(?=.{4})/g, '*') : text.replace(/^(.{6}).{8}/, '$1********')
