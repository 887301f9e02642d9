import { readPreferences } from '../../core/preferences.ts'
import { notBuilt } from '../../platform/notBuilt.ts'
import type { SettingChange } from './applyChanges.ts'
import { UpdatingEventData } from './UpdatingEventData.ts'

/** Changes settings of the event: here at once, and at the event's backend. Answers true once that has answered. */
export async function dataUploader(changes: readonly SettingChange[]): Promise<true | undefined> {
  if (!readPreferences().eventID || !changes.length) return undefined
  UpdatingEventData.shared.updateEventData(changes)
  notBuilt('dataUploader')
  return undefined
}
