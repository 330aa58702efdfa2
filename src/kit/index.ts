export { ask, hideLoading, mention, showLoading, tellUser, toast, withdrawQuestions, type Question } from './feedback'
export * from './moments'
export * from './network'
export {
  askPage,
  fetchAhead,
  forgetPages,
  holdBack,
  openAddress,
  openPage,
  pastLock,
  replacePage,
  switchTab,
  topPage,
  usePage,
} from './pages'
export type { OpenPage, Query } from './pages'
export type { PagePath } from './routes'
export { usePullDown } from './pull'
export { onReachBottom, prefersStill, useScroll } from './scroll'
export { callPhone, copyText, isAndroid, openApp, openLink, openMap, vibrate } from './phone'
export { openFile, saveFile } from './files'
export { recordIn } from './record'
export { storage, type Stored } from './storage'
export { chooseAction, openLayer, scanCode, showPictures } from './layer'
export { pickPictures } from './camera'
export { cropPicture, pictureText } from './picture'
export { useCamera } from './useCamera'
export { locate, position } from './place'
export { checkFingerprint, enrolFingerprint, missesFingerprint } from './fingerprint'
