import type { Samples } from '.'

const as = '13800002046'

export const samples: Samples = {
  '/pages/hunlian/searchlist/searchlist': { as, shows: '子昂爱爬山' },
}
