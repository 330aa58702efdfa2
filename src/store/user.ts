import { defineStore } from 'pinia'
import { defaultAvatars } from '@/common/avatars'
import { serverConfig } from '@/common/servers'
import { storage, type Stored } from '@/kit'
import type { MemberCard } from '@/services/membership'
import type { UserRecord } from '@/services/sso'

/** Stands for "no signature yet". */
export const noSignature = '/static/qm/qm.png'

const loggedOut = () => ({
  islogin: false,
  token: '',
  usermsg: {} as Partial<UserRecord>,
  phone: '',
  avatarurl: defaultAvatars.own,
  /** Portrait photo. */
  renxiang: '',
  /** Ethnic group. */
  minzu: '',
  nickname: '',
  isshiming: 0,
  /** 1 when the user is a union member. */
  ishuiyuan: 0,
  qm: noSignature,
  /** Transfer: the target union and unit. */
  xssgh: '',
  xssghid: '',
  xssdw: '',
  xssdwid: '',
  /** Unit union set-up: the superior union. */
  sjgonghui: '',
  /** Legal-person application: the union. */
  frssgh: '',
  /** The union chosen in the union selector. */
  joinDeptName: '',
  suoshugonghui: '',
  suoshugonghuilaborun_code: '',
  suoshudanwei: '',
  /** Transfer: the present union and unit. */
  yssgh: '',
  yssdw: '',
  /** Unit union set-up: the unit. */
  jhssdw: '',
  /** Join application: the unit and the temporary union. */
  rh_ssdw: '',
  rh_ssdw_code: '',
  rh_lsgh: '',
  rh_lsgh_code: '',
})

declare module '@/kit/storage' {
  interface Stored {
    token: string
    /** A service has ended the login, and its person has not come back yet. */
    loginEnded: boolean
    user: UserRecord
    usermsg: UserRecord
    userId: string
    phone: string
    avatar: string
    nickname: string
    idCard: string
    memName: string
    /** 1 for a union member. */
    ishuiyuan: number
    isshiming: number
    active_top: number
    /** The fingerprint lock is on. */
    switchs: boolean
    /** The address of the signature. */
    qm: string
    my_fkmsg: MemberCard
    /** The picture of its code. */
    my_fkcode: string
    /** Merchant staff: the flag, their back-office account and the name shown at write-offs. */
    isshop: boolean | number
    admi_id: string
    ext3: string
    doctorId: string
    /** The identity check of the quizzes found the user outside the city's staff. */
    isone_pipei: boolean | number | string
    /** The phone's name towards the message centre, and its copy. */
    cid: string
    uuid: string
  }
}

/** What is the phone's and not the person's. Everything else goes with the login. */
const phoneKeys: string[] = [
  'cid',
  'uuid',
  'providerSecret',
  'pagesSince',
  'timeMsgStr',
  'my-current-cat',
  'convenienceJobCat',
  'convenienceResumeCat',
  '$serverUrl',
  '$serverUrl2',
  '$serverUrl3',
  '$serverUrlhunlian',
] satisfies (keyof Stored)[]
/** Conversations and payments lie under their owner's id, and wait for that person's next login. */
const waitsForOwner = (key: string) => /.(law|care|lawBeginning|waitingCharges|settledCharges)$/.test(key)

export const useUser = defineStore('user', {
  state: () => ({
    ...loggedOut(),
    /** The fingerprint check of this start passed. */
    zhiwen: false,
    serverUrl: serverConfig.serverUrl,
  }),
  actions: {
    /** Puts a stored login back, so that every page finds the user logged in. */
    restoreLogin() {
      const token = storage.get('token')
      if (!token) return
      Object.assign(this, {
        token,
        islogin: true,
        phone: storage.get('phone') ?? '',
        avatarurl: storage.get('avatar') || this.avatarurl,
        nickname: storage.get('nickname') ?? '',
        usermsg: storage.get('usermsg') ?? {},
      })
    },
    /** Puts the stored user back and opens the message socket. */
    async initLogin() {
      const usermsg = storage.get('usermsg')
      if (!usermsg) return
      this.usermsg = usermsg
      const { useIm } = await import('./im')
      if (storage.get('token')) useIm().openSocket({ token: storage.get('token') })
    },
    /** The login's record lies in three places, and pages of every area read it: a change goes to all of them. */
    amendRecord(change: Partial<UserRecord>) {
      Object.assign(this.usermsg, change)
      for (const key of ['user', 'usermsg'] as const) {
        const record = storage.get(key)
        if (record) storage.set(key, { ...record, ...change })
      }
    },
    clearUserMsg() {
      Object.assign(this, loggedOut())
      // These go first, as other windows follow each change as it comes: a lock would hold them where they are, and a
      // token that changes alone means that the same person goes on.
      storage.remove('switchs')
      storage.remove('userId')
      storage.clear(key => phoneKeys.includes(key) || waitsForOwner(key))
      storage.set('switchs', false)
      storage.set('isshiming', 0)
      storage.set('active_top', 0)
    },
    usermsg2() {
      this.usermsg.identityAuth = 1
    },
    chooseUnion({ laborun_name, laborun_code }: { laborun_name: string; laborun_code: string }) {
      this.suoshugonghui = laborun_name
      this.suoshugonghuilaborun_code = laborun_code
    },
    /** The chosen unit belongs to the union chosen before, so another union empties it. */
    chooseTargetUnion(union?: { laborun_name: string; laborun_code: string }) {
      this.xssdw = this.xssdwid = ''
      this.xssgh = union?.laborun_name ?? ''
      this.xssghid = union?.laborun_code ?? ''
    },
    chooseTargetUnit({ name, value }: { name: string; value: string }) {
      this.xssdw = name
      this.xssdwid = value
    },
    chooseJoinUnit({ name, value }: { name: string; value: string }) {
      this.rh_ssdw = name
      this.rh_ssdw_code = value
    },
    chooseTemporaryUnion({ laborunName, laborunCode }: { laborunName: string; laborunCode: string }) {
      this.rh_lsgh = laborunName
      this.rh_lsgh_code = laborunCode
    },
    ru_clears() {
      this.rh_ssdw = this.rh_ssdw_code = this.rh_lsgh = this.rh_lsgh_code = ''
    },
    clearzhuanhui() {
      this.chooseTargetUnion()
    },
  },
})
