/** The services send codes as numbers or as texts: compare them with `Number(…)`. */
export type Code = number | string

/** What every record about a member has, to show a name and a face. */
export interface Someone {
  userId: string
  name: string | null
  nickname?: string | null
  /** A `ShownName`. */
  showNameFlag?: Code | null
  sex?: Code | null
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
  height: Code | null
  weight: Code | null
  age: number | null
  zodiac: string | null
  constellation: string | null
  marriage: Code | null
  marriageText: string | null
  children: Code | null
  education: Code | null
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
  authenticationStatus: Code
  makingFriendsStatus: Code
  myStatus?: Code | null
  reasons?: string | null
  /** About another member: 1 when the viewer follows them. */
  isFllowEachOther?: Code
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
  checked: Code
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
  height: Code | null
  weight: Code | null
  education: Code | null
  /** 1 when the viewer follows this member. */
  hasFllow: Code
  nature?: string
  liveCity: string | null
  liveArea: string | null
  title: string | null
  makingFriendsStatus: Code
  makingFriendsStatusText: string
  isOnline: Code
  /** Of a fan: 0 while the user doesn't follow them back. */
  count?: Code
  authentication_status?: Code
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
