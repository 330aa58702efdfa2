import { ref } from 'vue'
import { orNothing, rowsOf, wordless } from '@/common/http'
import { queryRelationFiles } from '@/services/law/shared'

/** The pictures of a question or an aid case, which the service keeps apart from it. The page does without them if it must. */
export function useCasePictures(id: string) {
  const addresses = ref<string[]>([])
  void orNothing(rowsOf(queryRelationFiles(id), wordless)).then(files => {
    addresses.value = files?.rows.map(({ fileAddr }) => fileAddr) ?? []
  })
  return addresses
}
