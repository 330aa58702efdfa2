/** For whoever has no picture. */
export const defaultAvatars = {
  own: '/static/img/smavt.png',
  /** In consultations and the dating service. */
  other: '/static/hlimg/avatar_d.png',
  /** In the local services, and before the login. */
  plain: '/static/my/def_avat.png',
}
