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
export function photoAlbum() {
  const records = new Map<string, DatingPhoto>()

  return {
    /** The profile's photos as the grid's pictures. Only these have an `id`. */
    show: (stored: StoredPhoto[] | null | undefined): Picture[] =>
      (stored ?? []).map(photo => {
        records.set(photo.filePath, { ...photo, fileAddr: photo.filePath })
        return { url: photo.filePath, id: photo.id }
      }),

    async uploadAll(files: File[]) {
      const photos = await dataOf(uploadPhotos(files))
      if (photos?.length !== files.length) throw new CallError('failed')
      for (const photo of photos) records.set(photo.fileAddr, photo)
      if (files.length > 1) showToast('上传成功!')
      else toast('上传成功', { success: true })
      return photos.map(({ fileAddr }) => ({ url: fileAddr }))
    },

    /** What is sent of the grid's pictures: the new ones first. */
    recordsOf: (pictures: Picture[]): DatingPhoto[] => newFirst(pictures).flatMap(({ url }) => records.get(url) ?? []),
  }
}
