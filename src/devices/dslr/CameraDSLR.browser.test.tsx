/*
 * Runs the settings page for a DSLR and its search sheet in a browser, with the platform's DSLR
 * module mocked, so that a test decides which name the camera answers with. What follows is read
 * from the preferences, the route, the banner and the page itself. Preferences and route are put
 * back to the same start before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { setSpeed } from '../../core/clock.ts'
import { defaultPreferences, readPreferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import { getDeviceName } from '../../platform/devices/dslr.ts'
import { getBanner } from '../../shell/banner.ts'
import { getRoute, push, reset } from '../../shell/navigation.ts'
import { CameraDSLR } from './CameraDSLR.tsx'
import { CameraDSLRConnection } from './CameraDSLRConnection.tsx'

vi.mock('../../platform/devices/dslr.ts')
const row = (name: string) => page.getByRole('button', { name })
const getName = () => readPreferences().dslrConnectedCamera

beforeEach(() => {
  // Rows don't take two taps in one second.
  setSpeed(100)
  setPreferences({ ...defaultPreferences, eventID: 1 })
  // An empty name means that no camera answers. Tests that want one override this.
  vi.mocked(getDeviceName).mockResolvedValue('')
  reset('SettingsPage', { activePage: 'menu_camera' })
  // Vitest calls the returned function after the test.
  return () => setSpeed(1)
})

test('the page shows the camera for as long as it answers', async () => {
  await render(<CameraDSLR />)
  await row('Connect to DSLR camera').click()
  expect(getRoute()).toBe('ConnectToDSRL')

  // The camera has to answer before its name is stored: from then on the page asks for it, and an
  // empty answer would wipe the name again.
  vi.mocked(getDeviceName).mockResolvedValue('D90')
  updatePreferences({ dslrConnectedCamera: 'D90' })
  await expect.element(page.getByText('D90: Connected')).toBeVisible()
  await row('Connected to Camera').click()
  expect(getBanner()).toMatchObject({ message: 'SETTINGS_CAMERA_DSLR_FOUND_SUCCESS', kind: 'success' })

  vi.mocked(getDeviceName).mockResolvedValue('')
  await expect.element(row('Connect to DSLR camera')).toBeVisible()
  expect(getName()).toBe('')
})

test('photos are turned, and clips left to the booth’s own camera', async () => {
  await render(<CameraDSLR />)
  await row('Rotate Photo').click()
  const turn = page.getByRole('dialog').getByRole('button', { name: 'Rotate left' })
  await turn.click()
  // Done confirms what is chosen in the sheet, so the choice has to have arrived there first.
  await expect.element(turn).toHaveAttribute('aria-current', 'true')
  await row('Done').click()
  await expect.element(row('Rotate Photo')).toHaveTextContent('Rotate left (-90°)')
  await page.getByRole('switch', { name: 'Use Device Camera' }).click()
  expect(readPreferences()).toMatchObject({ dslrPhotoRotation: -90, dslrUseDeviceFrontCamera: true })
})

test('the search goes on until there is a camera, and closes once', async () => {
  // `close` goes back only from this route, so rendering the sheet alone would not do.
  push('ConnectToDSRL', {})
  await render(<CameraDSLRConnection />)
  // The first call comes from mounting, the further ones from the repeated search.
  await expect.poll(() => vi.mocked(getDeviceName).mock.calls.length).toBeGreaterThan(2)
  expect(getRoute()).toBe('ConnectToDSRL')
  // Two answers come at once.
  vi.mocked(getDeviceName).mockResolvedValue('D90')
  await expect.poll(getName).toBe('D90')
  // The first answer has closed the sheet; the second finds another route and leaves it alone.
  expect(getRoute()).toBe('SettingsPage')
})

test('a camera that is found after the operator has left is remembered', async () => {
  let answer = (_name: string) => {}
  // All calls share this one pending promise, so the test can answer after the sheet is closed.
  vi.mocked(getDeviceName).mockReturnValue(
    new Promise((resolve) => {
      answer = resolve
    }),
  )
  // Lies between the settings and the search, so that one step back too many would show as
  // `SettingsPage`.
  push('Main')
  push('ConnectToDSRL', {})
  await render(<CameraDSLRConnection />)
  await page.getByRole('button', { name: 'Close' }).click()
  expect(getRoute()).toBe('Main')
  answer('D90')
  await expect.poll(getName).toBe('D90')
  expect(getRoute()).toBe('Main')
})
