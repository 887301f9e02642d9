import { defaultPreferences, updatePreferences } from './preferences.ts'

/** What a guest leaves in the preferences until the session ends. */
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

/** At start-up: after a crash, the next guest's photo must not go to the last guest. */
export const clearGuestFields = () =>
  updatePreferences(Object.fromEntries(guestFields.map((field) => [field, defaultPreferences[field]])))
