/*
 * Changes a faked set of displays under a running runTelevision and counts, by its log lines, how
 * often the booth starts anew. That must not happen before the external screen is switched on or
 * while the Thanks screen is open.
 */
import { expect, test, vi } from 'vitest'
import { pass, setSpeed } from '../../core/clock.ts'
import { KalvionSessionType } from '../../core/enums.ts'
import { updatePreferences } from '../../core/preferences.ts'
import { goBack, navigate } from '../../shell/navigation.ts'
import { runTelevision } from './runTelevision.ts'

const tablet = { left: 0, top: 0, width: 4000, height: 4000 }
const other = { ...tablet, left: 5000, isPrimary: true }
const displays = Object.assign(new EventTarget(), { currentScreen: tablet, screens: [] as object[] })

test('a booth that has lost its display starts anew, once for each arrangement and behind no guest', async () => {
  setSpeed(0)
  // A browser that blocks a window answers null as well, so no display window ever opens here.
  vi.spyOn(window, 'open').mockReturnValue(null)
  Object.assign(window, { getScreenDetails: async () => displays })
  const log = vi.spyOn(console, 'log')
  // Counts over the whole test, so an unchanged number means that nothing new has happened.
  const starts = () => log.mock.calls.filter(([line]) => String(line).includes('starts anew')).length

  displays.screens = [tablet, other]
  const stop = runTelevision()
  await pass(10_000)
  expect(starts()).toBe(0)
  navigate('Thanks', { sessionType: KalvionSessionType.photo })
  updatePreferences({ externalScreen: true })
  await pass(10_000)
  expect(starts()).toBe(0)
  goBack()
  await pass(10_000)
  expect(starts()).toBe(1)

  // The new start has helped. Then somebody switches the television off and on behind guests.
  displays.screens = [
    { ...tablet, isPrimary: true },
    { ...other, isPrimary: false },
  ]
  // The other arrangement brings no further start. Once the first one is back, the count rises to
  // 2.
  await pass(10_000)
  expect(starts()).toBe(1)
  displays.screens = [tablet, other]
  await pass(10_000)
  expect(starts()).toBe(2)
  stop()
})
