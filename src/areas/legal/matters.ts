import { beforehand, rowsOf } from '@/common/http'
import { filesOf, type Picture } from '@/components/form/pictures'
import type { FormRow, Option } from '@/components/form/rows'
import { listTexts } from '@/components/consulting/wording'
import { during } from '@/kit'
import { lawService, uploadCasePictures } from '@/services/law/shared'

/** What the composer and the application for aid have in common. */

export const picturesRow = {
  key: 'pictures' as const,
  label: '上传相关材料（选填，最多可上传6张）',
  kind: 'pictures',
  max: 6,
} satisfies FormRow

export async function fetchCaseTypes(range: 1 | 2): Promise<Option[]> {
  const { rows } = await rowsOf(lawService.queryCaseTypes(range), listTexts)
  // The chosen id goes back as it came, a number as a number.
  return rows.map(({ id, caseName }) => ({ text: caseName, value: id }))
}

/** Uploads what the grid holds now, and gives the ids as the service takes them: an earlier try's ids don't count. */
export async function uploadedIds(pictures: Picture[], loading: string) {
  if (!pictures.length) return ''
  const sorry = '网络错误，请重试'
  const upload = rowsOf(uploadCasePictures(filesOf(pictures)), { refusal: sorry, failure: sorry })
  const { rows } = await during(loading, beforehand(upload))
  return rows.map(({ fileId }) => fileId).join(',')
}
