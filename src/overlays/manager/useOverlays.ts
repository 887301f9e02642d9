import { useState } from 'react'
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import { useFromPreferences } from '../../core/preferences.ts'
import { useAnswer } from '../../core/useAnswer.ts'
import type { OverlayPreviewFile } from '../../event/files/customOverlays.ts'
import { useIsFocused } from '../../shell/navigation.ts'
import { families } from './families.ts'
import { getOverlayDetails } from './overlayDetails.ts'

/** A file's own key changes as others come and go. */
const toItem = ({ path, modified, name: shape, size }: OverlayPreviewFile) => ({
  key: path,
  path,
  name: getNameFromPath(path),
  modified,
  shape,
  size,
})

export type OverlayItem = ReturnType<typeof toItem>

const readCards = async (type: keyof typeof families, ..._changes: unknown[]) => {
  const { getFiles, cards } = families[type]
  const lists = await getFiles()
  return lists.length > 0 ? cards.map(({ list, ...card }) => ({ ...card, items: (lists[list] ?? []).map(toItem) })) : []
}

/** The templates of photos or of videos that are on this device, as they are whenever the page is looked at. */
export function useOverlays(type: keyof typeof families) {
  const designs = useFromPreferences((now) => families[type].designs.flatMap((field) => now[field] ?? []))
  const focused = useIsFocused()
  const [visit, setVisit] = useState(0)
  const read = useAnswer(readCards, type, designs, focused, visit)
  // While files come and go they may not be readable, and those before stay in view.
  const [cards, setCards] = useState(read)
  if (read && read !== cards && (read.length > 0 || !cards)) setCards(read)
  return {
    cards,
    details: useAnswer(getOverlayDetails, designs, type === 'photo'),
    refresh: () => setVisit((visit) => visit + 1),
  }
}
