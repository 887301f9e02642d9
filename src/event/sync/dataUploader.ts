import { readPreferences } from '../../core/preferences.ts'
import type { SettingChange } from './applyChanges.ts'
import { sendOwnWrites } from './ownWrites.ts'
import { UpdatingEventData } from './UpdatingEventData.ts'

/** Changes settings of the event: here at once, and at its backend. Answers true once that has answered or failed to. */
export async function dataUploader(changes: readonly SettingChange[]): Promise<true | undefined> {
  const { eventID, eventToken, isDemoEvent } = readPreferences()
  if (!eventID || changes.length === 0) return undefined
  // Which tab of the video effects is open concerns no other device.
  const staysHere = !eventToken || isDemoEvent || changes[0]?.key === 'vf_video'
  // Noted before the change is made: a page that ends between the two leaves both to the next one.
  const answer = staysHere ? undefined : sendOwnWrites(changes)
  UpdatingEventData.shared.updateEventData(changes)
  await answer
  return staysHere ? undefined : true
}
