/*
 * Looks up the background and the thanks scene whenever one of the watched preferences changes,
 * and hands them to keepAtHand together with the in-between scene. Both lookups run side by side.
 * A counter shared by all runs lets only the newest one hand over its result.
 */
import { chooseBackground, findBackground, getBackgroundFile } from '../../branding/backgrounds/chooseBackground.ts'
import { readPreferences } from '../../core/preferences.ts'
import { findThanksMedia } from '../../sharing/thanks/thanksMedia.ts'
import { keepAtHand } from '../../ui/atHand.ts'
import { getLayoutVariant } from '../../ui/layout.ts'
import { interludeScenes, thanksScenes } from '../../ui/scenes.ts'
import { watchPreferences } from './watchPreferences.ts'

/** Loads with each event what fills the screen in its sessions: first the background, which guests see first. */
export function loadScenes() {
  let looks = 0
  return watchPreferences(
    [
      'eventID',
      'appBrandingAppBackgroundImage',
      'appBrandingAppThemesLanding',
      'appBrandingAppThemesThankYou',
      'inBetweenScreen',
      'thankYouScreen',
    ],
    async () => {
      // Counted before the check for an event, so that closing the event also outdates a lookup
      // still under way. If look 1 is waiting when the event closes, look 2 keeps nothing, and
      // look 1 then finds the counter at 2 and gives up.
      const look = ++looks
      const preferences = readPreferences()
      if (preferences.eventID === null) return keepAtHand([])
      const layout = getLayoutVariant()
      const [background, thanks] = await Promise.all([
        findBackground(chooseBackground(preferences, layout.includes('landscape'))),
        findThanksMedia(preferences.thankYouScreen, preferences.appBrandingAppThemesThankYou),
      ])
      // Another event may be open by now.
      if (look !== looks) return
      return keepAtHand([
        getBackgroundFile(background, layout),
        preferences.inBetweenScreen || interludeScenes[layout],
        thanks || thanksScenes[layout],
      ])
    },
  )
}
