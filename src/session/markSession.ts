// What other parts of the booth must know of a session.
import { KalvionSessionType } from '../core/enums.ts'
import type { Preferences } from '../core/preferences.ts'
import { withGallery } from '../processing/background/chosenBackgrounds.ts'
import type { SessionRun } from './SessionRun.ts'

/** When it begins. */
export const markSession = (now: Readonly<Preferences>): Partial<Preferences> => withGallery(now, { selectedPaths: [] })

/** When processing gets its shots: what the guest chose for them. */
export function markChoices(now: Readonly<Preferences>, { sessionType, getState }: SessionRun): Partial<Preferences> {
  const { shots, choices } = getState()
  const { backgrounds, photoAISelectedID } = choices
  // Guests of a GIF aren't asked.
  const photos = sessionType === KalvionSessionType.photo ? shots.length : 0
  const { selectOnceInSession, selectInSession, randomFixed } = now.selectedPhotoFilters.backgroundGallery
  const [background = ''] = backgrounds
  return {
    photoAISelectedID,
    ...(selectOnceInSession
      ? // The event's own stays for the time when nobody is asked any more.
        withGallery(now, { selectedPaths: Array(photos).fill(background) })
      : selectInSession
        ? withGallery(now, { selectedPaths: [...backgrounds] })
        : randomFixed && withGallery(now, { randomFixedPath: background })),
  }
}
