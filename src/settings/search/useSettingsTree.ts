import { useMemo } from 'react'
import { usePreference } from '../../core/preferences.ts'
import type { EventDataNode } from '../../core/records.ts'
import { buildNodes, defaultTree } from '../../core/tree/defaultTree.ts'
import { translateIfKey, useTranslation } from '../../i18n/i18n.ts'

/** The event's settings tree, or, for an event that brings none, the one that ships with the booth. */
export function useSettingsTree(): readonly EventDataNode[] {
  const tree = usePreference('eventData')
  const { language } = useTranslation().i18n
  const ownTree = useMemo(() => buildNodes(defaultTree, translateIfKey, () => null), [language])
  return tree?.length ? tree : ownTree
}
