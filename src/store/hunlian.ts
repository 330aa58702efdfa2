import { defineStore } from 'pinia'
import { displayName } from '@/common/displayName'
import { storage } from '@/kit'
import type { Certification, Friendship, SearchRecord, Sex, Someone } from '@/services/dating'

const loggedOut = () => ({
  token: '',
  phone: '',
  avatarurl: '',
  id_card: '',
  /** 0 before the ID number is known. */
  sex: 0 as Sex | 0,
  wx: '',
  /** The cover picture. */
  fengmiantu: '',
  ethnic: '',
  /** The union chosen in the union search. */
  suoshugonghui: '请选择',
  suoshugonghuiid: '',
  userid: '',
  username: '',
  nickname: '',
  showNameFlag: 0,
  /** The certification status, and the friendship status; empty until the user's detail has arrived. */
  states: '' as Certification | '',
  status_status: '' as Friendship | '',
  /** The partner chosen for a match, and the spouse chosen for a marriage. */
  qianshouid: '',
  qianshouname: '',
  yihunid: '',
  yihunname: '',
  /** The custom search as last saved. */
  tiaojian: undefined as SearchRecord | undefined,
  shouye: '',
})

/** The dating service's side of the user. */
export const useHunlian = defineStore('hunlian', {
  state: () => ({
    ...loggedOut(),
    /** The district in which the phone was located. */
    quyu: '',
    quyu2: '',
    /** Whether the dating home asks for its members anew the next time it shows. */
    tab1isdown: true,
  }),
  actions: {
    keepWx(wx: string) {
      storage.set('wx', wx)
      this.wx = wx
    },
    keepIdCard(idCard: string) {
      // Older numbers have 15 characters, and end with the digit that tells the sex.
      this.sex = Number(idCard[idCard.length === 15 ? 14 : 16]) % 2 ? 1 : 2
      this.id_card = idCard
    },
    suoshu({ name, id }: { name: string; id: string }) {
      this.suoshugonghui = name
      this.suoshugonghuiid = id
    },
    /** Without a member the choice is emptied. */
    qianshou(partner?: Someone) {
      this.qianshouid = partner?.userId ?? ''
      this.qianshouname = partner ? displayName(partner) : ''
    },
    yihun(spouse?: Someone) {
      this.yihunid = spouse?.userId ?? ''
      this.yihunname = spouse ? displayName(spouse) : ''
    },
    clearUserMsg() {
      Object.assign(this, loggedOut())
    },
  },
})
