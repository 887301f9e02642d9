import { useState } from 'react'
import { useAnswer } from '../core/hooks/useAnswer.ts'
import { getDesign } from '../core/media/templates.ts'
import { useFromPreferences } from '../core/preferences.ts'
import type { OverlayPreviewFile } from '../event/files/customOverlays.ts'
import { useIsFocused } from '../shell/navigation.ts'
import type { OverlayTable } from './tables.ts'

/**
 * What `list` of a table answers, as it is whenever the page is looked at; undefined until it is known. When the files can't
 * be read, as while some of them go, those from before stay.
 */
export function useOverlayLists({ tabs, list }: OverlayTable) {
  const isFocused = useIsFocused()
  const [visit, setVisit] = useState(0)
  const designs = useFromPreferences((preferences) => tabs.map(({ type }) => getDesign(preferences, type)))
  const lists = useAnswer<unknown[], OverlayPreviewFile[][]>(list, isFocused, designs, visit)
  const [known, setKnown] = useState(lists)
  if (lists && lists !== known && (lists.length > 0 || !known)) setKnown(lists)
  return { designs, lists: known, refresh: () => setVisit((visit) => visit + 1) }
}
