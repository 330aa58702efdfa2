import { isOnline, toast, watchNetwork } from '@/kit'

const NetWork = {
  isConnect: false,
  /** Tells the user of every change, and runs `onReturn` once the network has held for a moment. */
  On(onReturn: () => void) {
    NetWork.isConnect = isOnline()
    if (!NetWork.isConnect) toast('请先连接网络')
    watchNetwork(online => {
      NetWork.isConnect = online
      toast(online ? '网络连接已恢复' : '您目前处于断网状态')
      if (online) setTimeout(onReturn, 3000)
    })
  },
}

export const lib = { NetWork }
