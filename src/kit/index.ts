export {
  ask,
  during,
  hideLoading,
  mention,
  showLoading,
  tellUser,
  toast,
  withdrawQuestions,
  type Question,
} from './feedback'
export * from './moments'
export { isOnline, request, timeLimit, watchNetwork, type Answer, type Exchange } from './network'
export { download, upload, type FileExchange } from './transfer'
export { askedHere, holdBack, pagesOfCover, runFor, topPage, usePage } from './page'
export { askPage, openAddress, openPage, replacePage, switchTab } from './ways'
export { callToTab, coverPages, fetchAhead, forgetPages, renewTabs } from './pages'
export { pastLock } from './lock'
export type { Query } from './history'
export type { OpenPage } from './page'
export type { PagePath } from './routes'
export { readings } from './sources'
export { usePullDown } from './pull'
export { keepOpen } from './modal'
export { prefersStill } from './motion'
export { onReachBottom, useScroll } from './scroll'
export { callPhone, copyText, isAndroid, openApp, openLink, openMap, vibrate } from './phone'
export { openFile, saveFile } from './files'
export { recordIn } from './record'
export { storage, type Stored } from './storage'
export { chooseAction, openLayer, scanCode, showPictures } from './layer'
export { pickPictures } from './camera'
export { cropPicture, pictureText } from './picture'
export { useCamera } from './useCamera'
export { locate, mayLocate, position } from './place'
export { checkFingerprint, enrolFingerprint, missesFingerprint } from './fingerprint'
