import { beforehand, CallError, dataOf } from '@/common/http'
import type { Picture, PictureRules } from '@/components/form/pictures'
import type { FormRow } from '@/components/form/rows'
import { askBeforeLeaving, type Check, type Form } from '@/components/form/useForm'
import { during, warnBeforeClosing } from '@/kit'
import { ClaimPicture, uploadClaimPicture } from '@/services/medical'

export const asOptions = (...texts: string[]) => texts.map(text => ({ text, value: text }))
export const relations = asOptions('本人', '子女', '父母', '配偶', '其他')

export const isBankCard = (text: string) => /^(\d{16}|\d{19})$/.test(text)
export const withoutBlanks = (text?: string | null) => String(text ?? '').replace(/\s/g, '')
export const idsOf = (...lists: Picture[][]) => lists.flat().map(({ id }) => id!)

export const applicantRows = [
  { key: 'zgxm', label: '申请人姓名:', kind: 'shown' },
  { key: 'sex', label: '性别:', kind: 'shown' },
  { key: 'age', label: '年龄:', kind: 'shown' },
  { key: 'zgsfzh', label: '身份证号:', kind: 'shown' },
] as const

async function upload(file: File, type: ClaimPicture, onProgress?: (share: number) => void) {
  const id = (await dataOf(uploadClaimPicture(file, type, onProgress)))?.[0]?.fileId
  if (id == null) throw new CallError('failed')
  return id
}

const isUnsent = ({ id, upload }: Picture) => id == null && !upload

/** A row of photos, each uploaded as it is taken. One that the network lets down stays, for `sendUnsent`. */
export const pictureRow = (type: ClaimPicture, taken: Picture[], max = Infinity, rules?: PictureRules) =>
  ({
    kind: 'pictures',
    max,
    note: taken.some(isUnsent) ? '图片没传上去，已为您保留，提交时自动重传' : undefined,
    pictures: {
      ...rules,
      async upload(file, onProgress) {
        try {
          return { id: await upload(file, type, onProgress) }
        } catch (reason) {
          if (reason instanceof CallError && ['failed', 'timeout'].includes(reason.outcome)) return {}
          throw reason
        }
      },
    },
  }) satisfies Partial<FormRow>

/** One after the other, as the network is a poor one. What has arrived is not sent again at the next try. */
export async function sendUnsent(...lists: [ClaimPicture, Picture[]][]) {
  const unsent = lists.flatMap(([type, pictures]) => pictures.filter(isUnsent).map(picture => ({ type, picture })))
  for (const [index, { type, picture }] of unsent.entries())
    picture.id = await during(`图片上传中 ${index + 1}/${unsent.length}`, beforehand(upload(picture.file!, type)))
}

/** The pictures that every claim needs. */
export interface Proofs {
  idCard: Picture[]
  bankCardImg: Picture[]
}

export const proofRows = ({ idCard, bankCardImg }: Proofs) =>
  [
    { key: 'idCard', label: '身份证正反面:', ...pictureRow(ClaimPicture.idCard, idCard, 2) },
    { key: 'bankCardImg', label: '银行卡照片:', ...pictureRow(ClaimPicture.bankCard, bankCardImg, 1) },
  ] as const

export const long = { ms: 4000 }
export const proofChecks: Check<Proofs>[] = [
  ['idCard', ({ idCard }) => idCard.length === 2, '请上传身份证正反面', long],
  ['bankCardImg', ({ bankCardImg }) => bankCardImg.length === 1, '请上传银行卡照片', long],
]

/** Asks before a claim is left unsent. It keeps no draft: card numbers and illnesses don't stay on the phone. */
export function guardClaim(form: Pick<Form<object>, 'isSending'>, isAtStake: () => boolean) {
  askBeforeLeaving(isAtStake, {}, form)
  warnBeforeClosing(isAtStake)
}
