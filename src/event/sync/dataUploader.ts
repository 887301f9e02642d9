import { readPreferences } from '../../core/preferences.ts'
import type { SettingChange } from './applyChanges.ts'
import { keepOwnWrites, readOwnWrites, sendOwnWrites } from './ownWrites.ts'
import { UpdatingEventData } from './UpdatingEventData.ts'

/** Changes settings of the event: here at once, and at the event's backend. Answers true once that has answered. */
export async function dataUploader(changes: readonly SettingChange[]): Promise<true | undefined> {
  const { eventID, eventToken, isDemoEvent } = readPreferences()
  if (!eventID || changes.length === 0) return undefined
  // Which tab of the video effects is open concerns nobody else.
  const isOwn = !eventToken || isDemoEvent || changes[0]?.key === 'vf_video'
  // Noted first: a page that ends between the two leaves both to the next one.
  if (!isOwn) keepOwnWrites(changes)
  UpdatingEventData.shared.updateEventData(changes)
  if (isOwn) return undefined
  await sendOwnWrites()
  return true
}

/** Goes on with the changes that a page before this one had not brought to the backend. */
export function resumeOwnWrites() {
  const changes = readOwnWrites()
  if (changes.length === 0) return
  UpdatingEventData.shared.updateEventData(changes)
  sendOwnWrites()
}
