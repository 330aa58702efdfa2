import type { Numeric, Sent } from '@/common/records'
import type { Certification, Friendship, Sex, ShownName } from './codes'

/** What every record about a member has, to show a name and a face. */
export interface Someone {
  userId: string
  name: string | null
  nickname?: string | null
  showNameFlag?: Sent<ShownName> | null
  sex?: Sent<Sex> | null
  headImg?: string | null
}

export interface DatingProfile extends Someone {
  /** These three come in the user's own detail only. */
  idCard?: string | null
  phone?: string | null
  wxNo?: string | null
  nation: string | null
  /** May be the text "null". */
  coverImg: string | null
  height: Numeric | null
  weight: Numeric | null
  age: number | null
  zodiac: string | null
  constellation: string | null
  marriage: Numeric | null
  marriageText: string | null
  children: Numeric | null
  education: Numeric | null
  educationText: string | null
  census: string | null
  liveProvince: string | null
  liveCity: string | null
  liveArea: string | null
  workProvince: string | null
  workCity: string | null
  workArea: string | null
  /** Yuan a month, as "2000-10000". */
  salary: string | null
  /** Three values in the member's order, joined by "-". */
  zqxt: string | null
  /** The partner standard. */
  title: string | null
  laborunName?: string | null
  laborunCode?: string | null
  unitName?: string | null
  authenticationStatus: Sent<Certification>
  makingFriendsStatus: Sent<Friendship>
  /** A `Change`, or anything else. */
  myStatus?: Numeric | null
  reasons?: string | null
  /** About another member: 1 when the viewer follows them. */
  isFllowEachOther?: Numeric
}

export interface StoredPhoto {
  id: string
  fileId: string
  fileName: string
  filePath: string
}

export interface Hobby {
  value: string
  name: string
  checked: Numeric
}

export interface UserDetail {
  tsUserDetailD: DatingProfile
  fllowCount: number
  fansCount: number
  userPhotos: StoredPhoto[] | null
  loveDtos: Hobby[] | null
}

/** One row of the recommendations, follows and fans. */
export interface DatingMember extends Someone {
  id_no?: string
  age: number | null
  height: Numeric | null
  weight: Numeric | null
  education: Numeric | null
  /** 1 when the viewer follows this member. */
  hasFllow: Numeric
  nature?: string
  liveCity: string | null
  liveArea: string | null
  title: string | null
  makingFriendsStatus: Sent<Friendship>
  makingFriendsStatusText: string
  isOnline: Numeric
  /** Of a fan: 0 while the user doesn't follow them back. */
  count?: Numeric
  authentication_status?: Numeric
}

export interface UploadedFile {
  fileName: string
  fileAddr: string
  type: string
  fileId: string
}

/** A personal photo as it is sent: a stored one has `id` and `filePath`, a new one `type`. */
export interface DatingPhoto extends Partial<StoredPhoto>, Partial<Pick<UploadedFile, 'type'>> {
  fileName: string
  fileAddr: string
  relationType?: null
  uri?: string
}
