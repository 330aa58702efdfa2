import { storage } from '@/kit'
import type { Connection } from '@/kit/socket'
import type { ImFrame } from '@/services/messages'
import type { Charge } from './charges'
import type { Conversations, DirectChat, ImConversation } from './records'

/** The conversations, until they have been read. */
export const emptyBooks = () => ({
  careObj: { careList: [], anonymous: '匿名用户-1' } as Conversations,
  lawGroupObj: { lawList: [], anonymous: '匿名用户-1' } as Conversations,
  chatList: [] as DirectChat[],
})

/** What the next user of this phone must not find. */
export const ofOneUser = () => ({
  /** Frames that came, and of which the message centre doesn't know that yet. */
  timeMsgList: storage.get('timeMsgStr')?.split('-') ?? [],
  /** Payments that wait for the member's signature, oldest first. */
  waitingCharges: [] as Charge[],
  /** The one that was last put before the member. */
  shownCharge: '',
  /** The latest notice of a payment, until its page has taken it. */
  xj_hx_msg: null as object | null,
  xj_hx_msg2: null as object | null,
  ...emptyBooks(),
  userInfo: [] as { fid: string; name: string; headImg: string }[],
  newCareMsg: {},
  /** The latest frame of an older chat. */
  newMsg: {} as Partial<ImFrame>,
  /** The conversation on the screen. */
  nowChatList: {} as Partial<ImConversation>,
  isReader: false,
  /** The case of the consultation that is being opened. */
  sid: '',
  /** The case of the open legal group. */
  lawCaseId: '',
  /** Whether the latest line to a group went out. */
  sendType: true,
  /** The phone has more conversations than are here yet. */
  isReading: false,
  /** The phone is full, so that the next start won't find the latest lines. */
  storageWarning: '',
})

export const freshState = () => ({
  ...ofOneUser(),
  IsOpen: false,
  SocketTask: false as false | Connection,
  isOnline: true,
  /** The background music of the care pages. */
  innerAudioContext: '' as '' | { play: () => unknown; pause: () => void },
  musicTF: undefined as boolean | undefined,
})
export type ImState = ReturnType<typeof freshState>
