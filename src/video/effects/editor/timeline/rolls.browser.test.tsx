/*
 * Plays through the life of a clip after the films, in a real browser: the button uploads it, the
 * length on the ruler grows, the removal brings the old length back and the file goes. The same
 * steps run for events that are loaded in three ways, each with another session type. What the
 * page shows comes from the preferences, which the test reads too.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import ordinary from '../../../../../cloud/events/examples/ordinary.ts'
import { loadEventFromJSON } from '../../../../activation/loadEvent.ts'
import { downloadZip } from '../../../../activation/offline/offlineEvents.ts'
import { ONLINE_DEMO_PB_EVENT_ID, ONLINE_DEMO_PB_KEY } from '../../../../core/constants.ts'
import { KalvionSessionType } from '../../../../core/enums.ts'
import { readPreferences, updatePreferences, useFromPreferences } from '../../../../core/preferences.ts'
import { exists, fileAddress } from '../../../../platform/files.ts'
import { chooseFile } from '../../../../test/chooseFile.ts'
import { makeClip } from '../../../../test/films.ts'
import { type FilmType, readFilters } from '../filters.ts'
import { SwitchSelector } from './SwitchSelector.tsx'

const { boomerang, slomo, video } = KalvionSessionType
const nothing = () => {}

function Timeline({ type }: { type: FilmType }) {
  // Reads the filters anew when preferences change, so the upload and the removal reach the
  // timeline without help from the test.
  const filters = useFromPreferences((preferences) => readFilters(type, preferences))
  const actions = { onAddEffect: nothing, onAddTiming: nothing, onEditEffect: nothing, onAudio: nothing }
  return <SwitchSelector sessionType={type} filters={filters} {...actions} />
}

const archived = { env: '', eventID: 200201, accessKey: 'oldkey-200201' }
const demo = { env: 'prod', eventID: ONLINE_DEMO_PB_EVENT_ID, accessKey: ONLINE_DEMO_PB_KEY, demo: true }

// The lengths are those without and with the clip of 3 seconds. The last pair also crosses a
// minute: 58 + 3 = 61 seconds, shown as 1:01.
test.each<[string, FilmType, Parameters<typeof loadEventFromJSON>[0], lengths: string[]]>([
  ['with a backend', slomo, { env: 'prod', eventID: ordinary.id, accessKey: ordinary.accessKey }, ['0:04', '0:07']],
  ['for a demo', boomerang, demo, ['0:06', '0:09']],
  ['from an archive', video, { ...archived, fromZip: true }, ['0:58', '1:01']],
])(
  'an event %s gets a clip after its films, and loses it again',
  async (_, type, event, [alone = '', together = '']) => {
    // An event from an archive can only be loaded once its archive has been downloaded.
    if (event.fromZip) expect(await downloadZip({ ...archived, androidID: 'device', deviceName: 'Booth' })).toBe(200)
    expect(await loadEventFromJSON(event)).toBe(true)
    updatePreferences({ videoMaximumDuration: 58, slomoRecordingTime: 3.5, boomerangRepeats: 4 })
    const film = await (await fetch(fileAddress(await makeClip('bye.mp4', { seconds: 3 })))).blob()
    chooseFile(new File([film], 'bye.MOV'))

    await render(<Timeline type={type} />)
    const length = (text: string) => expect.element(page.getByText(text, { exact: true })).toBeVisible()
    await length(alone)
    await page.getByRole('button', { name: 'Post', pressed: false }).click()
    await length(together)
    // Kept for the last step, because after the removal the preferences no longer tell the path.
    const path = readFilters(type, readPreferences()).postRollUrl
    // The 13 digits are the milliseconds that `uploadRoll` puts before the file's name.
    expect(path).toMatch(/\/resources\/\d{13}bye\.MOV$/)

    // A dialog that is still open could catch the next press.
    await expect.poll(() => page.getByRole('dialog').elements()).toEqual([])
    await page.getByRole('button', { name: 'Post', pressed: true }).click()
    await page.getByRole('button', { name: 'Confirm' }).click()
    await length(alone)
    await expect.poll(() => exists(path)).toBe(false)
  },
)
