/** In a file of its own: whoever only shows a person must not bring the whole chat along. */
export const defaultAvatar = '/static/hlimg/avatar_d.png'
