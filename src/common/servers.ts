import { storage } from '@/kit'

/** Everything comes from the app's own address: its server answers by itself, or forwards to the hosts that it is given. */
const gateway = globalThis.location?.origin ?? 'http://localhost'
const contentSite = import.meta.env.VELMORA_CONTENT ? `${gateway}/content-site` : gateway
const socketBase = `${gateway.replace(/^http/, 'ws')}/mc`
const lessonHost = import.meta.env.VELMORA_LESSONS || `${gateway}/u/lessons`

/** Every server role that the app uses, as a full base address. */
export const serverConfig = {
  serverurlapi: gateway,
  /** The content site: news, articles and media. */
  serverUrl: contentSite,
  serverUrl2: gateway,
  /** Membership. */
  serverUrl3: `${gateway}/passLaborweb/api/laborun`,
  /** Dating, first generation. */
  serverUrlhunlian: `${gateway}/zhigonghunlian/api`,
  serverUrlLaw: `${gateway}/api/law`,
  /** Quizzes, questionnaires and votes. */
  serverUrlQuestion: `${gateway}/api/answer`,
  /** Psychological care. */
  serverUrlPsy: `${gateway}/api/psy`,
  /** Where the videos of the lesson table lie, and their one poster. */
  lessonHost,
  lessonPoster: import.meta.env.VELMORA_LESSON_POSTER || '/static/classroom/classroom_1.png',
  socket_url: socketBase,
  /** Serious-illness claims. */
  serverUrldabing: gateway,
  /** The hardship-aid card. */
  serverurlTkz: `${gateway}/passLaborweb/api/poverty`,
  /** The message centre's own calls. */
  serverurlapiLaw: `${gateway}/mc`,
}

/** The bases of the HTTP clients, and the platform's code. */
export const clientConfig = {
  baseurl: serverConfig.serverurlapi,
  dabingUrl: serverConfig.serverUrldabing,
  qv_md_key: 'vexo',
}

declare module '@/kit/storage' {
  interface Stored {
    $serverUrl: string
    $serverUrl2: string
    $serverUrl3: string
    $serverUrlhunlian: string
  }
}

/** Copies that stay on the phone for whatever reads the bases from there. */
export function storeServers() {
  storage.set('$serverUrl', serverConfig.serverUrl)
  storage.set('$serverUrl2', serverConfig.serverUrl2)
  storage.set('$serverUrl3', serverConfig.serverUrl3)
  storage.set('$serverUrlhunlian', serverConfig.serverUrlhunlian)
}
