/*
 * Turns the open event's preferences into the three things its sessions show full-screen, and
 * passes them to keepAtHand as one list. Background and thanks screen are chosen by layout and
 * looked up side by side; where the event has no scene of its own, a built-in one for that layout
 * takes its place. Runs may overlap, and a shared counter settles which of them counts.
 */
import { chooseBackground, findBackground, getBackgroundFile } from '../../../branding/backgrounds/chooseBackground.ts'
import { findFile } from '../../../core/media/ownFiles.ts'
import { readPreferences } from '../../../core/preferences.ts'
import { watchPreferences } from '../../../core/watchPreferences.ts'
import { chooseThanks } from '../../../sharing/thanks/chooseThanks.ts'
import { getLayoutVariant } from '../../../ui/layout.ts'
import { keepAtHand } from '../../../ui/media/atHand.ts'
import { interludeScenes, thanksScenes } from '../../../ui/media/scenes.ts'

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
      'mirrorBoothEnabled',
      'experienceBoothEnabled',
      'mirrorboothAppThemesLanding',
      'thankScreenMirrorboothFile',
    ],
    async () => {
      // Even a run that finds no event raises the counter, so files still being looked up for the
      // event just closed are dropped when they arrive.
      const look = ++looks
      const preferences = readPreferences()
      if (preferences.eventID === null) return keepAtHand([])
      // Read once, before the wait, so that all three entries fit the same layout even if the
      // device is turned meanwhile.
      const layout = getLayoutVariant()
      const landscape = layout.includes('landscape')
      const [background, thanks] = await Promise.all([
        findBackground(chooseBackground(preferences, landscape)),
        findFile(chooseThanks(preferences, landscape)),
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
