/*
 * Keeps which gallery files are chosen and for what, and carries the choice out. `start` sets the
 * mode and begins the selection. Sharing hands the files to the sharing page and leaves the
 * selection standing, whereas removal ends it once the gallery has been read again.
 */
import { useState } from 'react'
import { showBanner } from '../../shell/banner.ts'
import { navigate } from '../../shell/navigation.ts'
import { useSelection } from '../../ui/lists/useSelection.ts'
import { removeFiles } from './removeFiles.ts'
import { type GalleryItem, getSessionType } from './tiles/rows.ts'

/**
 * One array shared by all renders: an `[]` written as a default would be a different value each
 * time.
 */
const none: readonly GalleryItem[] = []

export type Selecting = ReturnType<typeof useSelecting>

/** The files that are chosen to be shared or removed together. */
export function useSelecting(items = none, refresh: () => Promise<void>) {
  const { selected = none, begin, end, ...selection } = useSelection(items)
  const [mode, setMode] = useState<'share' | 'remove'>()
  const [deleting, setDeleting] = useState(false)
  const paths = selected.map(({ path }) => path)

  function start(mode: 'share' | 'remove') {
    setMode(mode)
    begin()
  }

  function resetSelection() {
    setMode(undefined)
    end()
  }

  function multiShareSelected() {
    const [first] = selected
    // With nothing chosen there is no first file to open the page with.
    if (!first) return
    const listFiles = paths.map((path) => ({ path }))
    navigate('SharingPage', {
      mediaPath: first.path,
      sessionType: getSessionType(first.name),
      listFiles,
      multiShare: true,
    })
  }

  async function deleteSelected() {
    setDeleting(true)
    const done = await removeFiles(paths)
    // Reads the list while `deleting` still holds, so that no removed file can be opened in
    // between.
    await refresh()
    setDeleting(false)
    resetSelection()
    if (done) showBanner('GALLERY_REMOVED', 'success')
    else showBanner('GALLERY_REMOVE_FAILED')
  }

  return {
    ...selection,
    selected,
    mode,
    start,
    resetSelection,
    multiShareSelected,
    deleteSelected,
    /** Nobody may open a file that is about to go. */
    deleting,
  }
}
