import { mediaUrl, type ContentItem } from '@/services/content'

export interface AttachmentInfo {
  id: string
  name: string
  size: number | string
  /** The file's full address. */
  path: string
  /** Its extension. */
  currentType: string
}

export const attachmentsOf = ({ attr }: ContentItem) =>
  (attr?.dlcon?.contentAttrRes ?? []).map(({ id, resAlias, resSize, resUrl }): AttachmentInfo => ({
    id,
    name: resAlias,
    size: resSize,
    path: mediaUrl(resUrl),
    currentType: resUrl?.split('.').at(-1) ?? '',
  }))
