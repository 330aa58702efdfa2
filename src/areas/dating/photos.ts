import { CallError, dataOf } from '@/common/http'
import type { Picture } from '@/components/form/pictures'
import { toast } from '@/kit'
import { uploadPhotos, type DatingPhoto, type StoredPhoto } from '@/services/dating'
import { showToast } from '@/session/access'

export const mostPhotos = 6

export const newFirst = (pictures: Picture[]) => [
  ...pictures.filter(({ id }) => !id),
  ...pictures.filter(({ id }) => id),
]

/** Stands between a `PictureGrid`, which knows addresses, and the service, which wants its whole records back. */
export const photoAlbum = {
  /** The profile's photos as the grid's pictures. Only these have an `id`. */
  show: (stored: StoredPhoto[] | null | undefined): Picture[] =>
    (stored ?? []).map(photo => ({
      url: photo.filePath,
      id: photo.id,
      record: { ...photo, fileAddr: photo.filePath } satisfies DatingPhoto,
    })),

  async uploadAll(files: File[]) {
    const photos = await dataOf(uploadPhotos(files))
    if (photos?.filter(photo => photo?.fileAddr).length !== files.length) throw new CallError('failed')
    if (files.length > 1) showToast('上传成功!')
    else toast('上传成功', { success: true })
    return photos.map(photo => ({ url: photo.fileAddr, record: photo }))
  },

  /** What is sent of the grid's pictures: the new ones first. */
  recordsOf: (pictures: Picture[]) => newFirst(pictures).flatMap(({ record }) => (record as DatingPhoto) ?? []),
}
