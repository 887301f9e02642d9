import { checkIfBoxIsFound } from '../../../booth/box/checkIfBoxIsFound.ts'
import booth from '../../../booth/routes.ts'
import { sleep } from '../../../core/clock.ts'
import { useFromPreferences } from '../../../core/preferences.ts'
import { useAnswer } from '../../../core/useAnswer.ts'
import { useIsFocused } from '../../../shell/navigation.ts'
import type { ScreenDefinition } from '../../../shell/screens.ts'

/** Nobody is led to games that this booth can't show yet. */
const isBuilt = () => !!(booth.GameCenter as ScreenDefinition).screen

/** Whether guests can play the mirror box's games. The box is asked again after each return to the screen. */
export function useGameCentre() {
  const wanted = useFromPreferences((all) => all.mirrorBoothEnabled && all.mirrorBoothGameCentreEnabled) && isBuilt()
  return useAnswer(findGames, wanted, useIsFocused()) && wanted
}

async function findGames(wanted: boolean, _focused: boolean) {
  if (!wanted) return false
  await sleep(500)
  return checkIfBoxIsFound()
}
