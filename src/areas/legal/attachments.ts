import { mediaUrl, type ContentItem } from '@/services/content'

export interface AttachmentInfo {
  id: string
  name: string
  size: number | string
  /** The file's full address. */
  path: string
  /** Its extension, in small letters; empty without one. */
  currentType: string
}

export const attachmentsOf = ({ attr }: ContentItem) =>
  (attr?.dlcon?.contentAttrRes ?? []).map(({ id, resAlias, resSize, resUrl }): AttachmentInfo => ({
    id,
    name: resAlias,
    size: resSize,
    path: mediaUrl(resUrl),
    currentType: /\.(\w+)([?#].*)?$/.exec(resUrl ?? '')?.[1]?.toLowerCase() ?? '',
  }))
