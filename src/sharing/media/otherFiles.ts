// From one file of a gallery or a selection to the next.
import { replace } from '../../shell/navigation.ts'
import type { SharingPageParams } from '../sharedResult.ts'

const placeOf = ({ listFiles = [], mediaPath }: SharingPageParams) =>
  listFiles.findIndex(({ path }) => path === mediaPath)

/** Opens the file before or after the one on show; the list has no ends. */
export function navigateToOtherItem(result: SharingPageParams, backwards = false) {
  const { sessionType, listFiles = [], multiShare, mirteloItem } = result
  const place = placeOf(result)
  if (place < 0 || listFiles.length < 2) return
  const mediaPath = listFiles.at((place + (backwards ? -1 : 1)) % listFiles.length)?.path
  replace('SharingPage', { mediaPath, sessionType, listFiles, fromGalleryItem: true, multiShare, mirteloItem })
}

/** Which of the selected files is on show, such as "2/5". */
export function multiShareCounterText(result: SharingPageParams) {
  const place = placeOf(result)
  return result.multiShare && place >= 0 ? `${place + 1}/${result.listFiles?.length}` : undefined
}
