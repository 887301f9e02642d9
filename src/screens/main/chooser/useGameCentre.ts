import { checkIfBoxIsFound } from '../../../booth/box/checkIfBoxIsFound.ts'
import { sleep } from '../../../core/clock.ts'
import { useAnswer } from '../../../core/hooks/useAnswer.ts'
import { useFromPreferences } from '../../../core/preferences.ts'
import { useIsFocused } from '../../../shell/navigation.ts'

/** Whether guests can play the mirror box's games. The box is asked again after each return to the screen. */
export function useGameCentre() {
  const wanted = useFromPreferences((all) => all.mirrorBoothEnabled && all.mirrorBoothGameCentreEnabled)
  return useAnswer(findGames, wanted, useIsFocused()) && wanted
}

async function findGames(wanted: boolean, _focused: boolean) {
  if (!wanted) return false
  await sleep(500)
  return checkIfBoxIsFound()
}
