/** The service's times are local. Safari reads them only with slashes. */
export const instantOf = (time = '') => new Date(time.replaceAll('-', '/')).getTime()

/** A time without its seconds. */
export const getStr = (time?: string | null) => time?.slice(0, -3) ?? ''

export const withoutTags = (html?: string | null) => html?.replace(/<[^>]*>/g, '') ?? ''

export const order_xx = ['A、', 'B、', 'C、', 'D、', 'E、', 'F、', 'G、']
