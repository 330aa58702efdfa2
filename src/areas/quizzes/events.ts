import { defineEvent } from '@/kit'

/** The member's state in some activity has changed: the lists ask again. */
export const shuaxin = defineEvent<{ msg: string }>()

/** Also when the page that asks for it has been left by then. */
export const refreshListsSoon = () => void setTimeout(() => shuaxin.emit({ msg: '开始刷新' }), 1000)
