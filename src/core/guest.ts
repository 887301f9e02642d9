// What belongs to one guest, and to no other.

import { externalCache, list, remove } from '../platform/files.ts'
import { defaultPreferences, updatePreferences } from './preferences.ts'

/** What a guest leaves in the preferences. */
const guestFields = [
  'earlySharingOptions',
  'qrToStartData',
  'photoAISelectedID',
  'experienceSessionData',
  'exScreenPhotosTaken',
  'exScreenPhotoSessionInProgress',
  'exScreenVideoSessionInProgress',
  'exScreenSessionType',
] as const

const folders = `${externalCache}/guests`
const newFolder = () => `${folders}/${crypto.randomUUID()}`
let folder = newFolder()

/**
 * For files that nobody needs once this guest has gone: photos, clips, and what is made of them on the way. Ask before the
 * first wait: after it, the folder may be the next guest's.
 */
export const getGuestFolder = () => folder

/** The next guest finds nothing of this one. What is still being written late goes when the next one leaves. */
export async function endGuest() {
  folder = newFolder()
  updatePreferences(Object.fromEntries(guestFields.map((field) => [field, defaultPreferences[field]])))
  for (const { path } of (await list(folders)) ?? []) if (path !== folder) remove(path)
}
