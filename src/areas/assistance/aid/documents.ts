import { dataOf } from '@/common/http'
import { querySignatures, type DocumentKind, type SignatureState } from '@/services/hardship'

/** The five papers of an application, in the order of their numbers. */
export const documents = [
  { title: '《困难职工帮扶申请书》', page: 't_one/t_one', kind: 'help', flag: 'isHelp', image: 'helpFilePath' },
  { title: '《困难职工家庭财产承诺书》', page: 't_two/t_two', kind: 'promise', flag: 'isPro', image: 'proFilePath' },
  {
    title: '《困难职工家庭收支情况核算表》',
    page: 't_three/t_three',
    kind: 'calculate',
    flag: 'isCal',
    image: 'calFilePath',
  },
  { title: '《困难职工档案表》', page: 't_four/t_four', kind: 'archives', flag: 'isArc', image: 'arcFilePath' },
  { title: '《困难职工家庭入户调查表》', page: 't_five/t_five', kind: 'inquire', flag: 'isIn', image: 'inFilePath' },
] as const

export const isSignedIn = (state: SignatureState, { flag }: (typeof documents)[number]) => String(state[flag]) === '1'

/** The address of the signature that the register has on one of them. */
export async function signatureOn(registerId: string, wanted: DocumentKind) {
  const state = (await dataOf(querySignatures(registerId))) ?? {}
  const paper = documents.find(({ kind }) => kind === wanted)!
  return isSignedIn(state, paper) ? String(state[paper.image]) : ''
}
