/** An entry of a home menu. */
export interface MenuItem {
  id: number
  img: string
  text: string
  page_url: string
  /** Member-only. */
  auth: boolean
}

export interface MenuGroup {
  title: string
  menuarr: MenuItem[]
}

type Row = [id: number, text: string, page_url: string, picture: string, auth?: 'members']

/**
 * The picture is a bare name: "a" becomes "/static/a.png". A row that ends after four places gets
 * `auth: false`, one that ends in "members" gets true.
 */
export const menuGroup = (title: string, rows: Row[]): MenuGroup => ({
  title,
  menuarr: rows.map(([id, text, page_url, picture, auth]) => ({
    id,
    img: `/static/${picture}.png`,
    text,
    page_url,
    auth: !!auth,
  })),
})
