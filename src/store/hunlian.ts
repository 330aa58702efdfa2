import { defineStore } from 'pinia'

const loggedOut = () => ({
  token: '',
  phone: '',
  wx: '',
  avatarurl: '',
  fengmiantu: '',
  suoshugonghui: '请选择',
  suoshugonghuiid: '',
  userid: '',
  username: '',
  ethnic: '',
  id_card: '',
  nickname: '',
  states: '',
  status_status: '',
})

/** The dating service's side of the user. */
export const useHunlian = defineStore('hunlian', {
  state: () => ({
    ...loggedOut(),
    /** The district in which the phone was located. */
    quyu: '',
  }),
  actions: {
    clearUserMsg() {
      Object.assign(this, loggedOut())
    },
  },
})
