import type { Component } from 'vue'

/** A button of the title bar. Its index counts from 0 in the listed order, left ones included. */
export interface BarButton {
  text?: string
  icon?: Component
  /** What an icon without a text is called. */
  label?: string
  /** At the right unless told. */
  side?: 'left'
  /** Pixels; as wide as the content unless told. */
  width?: number
  /** Pixels; 14 for a text and 22 for an icon unless told. */
  size?: number
  bold?: true
  color?: string
  /** Whether the red dot shows; it is off when the page opens. */
  dot?: boolean
}

/** One page that can be opened, with the window that is drawn around it before its code has arrived. */
export interface PageRoute {
  /** `/pages/user/login/login`: the address, and the page's file below `src/areas/<area>`. */
  path: string
  /** "Velmora" unless told; an empty text shows no title. */
  title?: string
  /** White bar with dark text unless told. `clear` lies over the page's top, `float` over its content, `none` leaves the top to the page. */
  bar?: 'pink' | 'red' | 'clear' | 'float' | 'none'
  buttons?: readonly BarButton[]
  /** A search field in place of the title: `tap` only passes the tap to the page, `type` opens with the keyboard. */
  search?: 'tap' | 'type'
  /** Pull-down refresh, with the colour of its indicator where it has one. */
  pullDown?: true | string
  enter?: 'fade' | 'slide-up'
  /** Held sideways. Where the phone doesn't turn its screen, the page is drawn turned. */
  landscape?: true
  /** The page's first button takes the place of the back arrow. */
  ownBack?: true
  /** One of the tabs: reached by switching only, never put on top of another page. */
  tab?: true
}

/** The areas say here which pages there are (`path`), so that a mistyped address does not compile. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface KnownPages {}
export type PagePath = KnownPages extends { path: infer Path } ? Path : never
