import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../core/clock.ts'
import { readPreferences, updatePreferences } from '../core/preferences.ts'
import { getIpAddress } from '../platform/device.ts'
import { NoticeBanner } from './NoticeBanner.tsx'
import { ShellSheets } from './ShellSheets.tsx'
import { runStation } from './watchers/runStation.ts'

vi.mock('../platform/device.ts', { spy: true })

const sheet = page.getByRole('dialog')
const button = (name: string) => page.getByRole('button', { name, exact: true })

beforeEach(async () => {
  setSpeed(0)
  await render(
    <>
      <ShellSheets />
      <NoticeBanner />
    </>,
  )
  onTestFinished(runStation())
  updatePreferences({ eventID: 7, activateDrovana: true })
  await expect.element(sheet).toHaveAccessibleName('Activate Drovana')
})

test.each([
  ['works', '10.0.0.2', 'The Drovana server has succesfully been setup.', /^10\.0\.0\.2:\d+$/],
  ['could not start', '', 'The server could not be started.', /^$/],
])('an operator who confirms sees that the station %s', async (_, network, notice, address) => {
  vi.mocked(getIpAddress).mockResolvedValue(network)
  await button('Confirm').click()
  await expect.element(page.getByText(notice)).toBeVisible()
  await pass(3000)
  await expect.element(sheet).not.toBeInTheDocument()
  await expect.element(page.getByText(notice)).not.toBeVisible()
  expect(readPreferences()).toMatchObject({ activateDrovana: true, drovanaDeviceIP: expect.stringMatching(address) })
})

test.each(['Cancel', 'Close'])('"%s" switches the station off', async (name) => {
  await button(name).click()
  await pass(1000)
  await expect.element(sheet).not.toBeInTheDocument()
  expect(readPreferences().activateDrovana).toBe(false)
})

test('an alert that nobody answers gives the booth back to its guests, and decides nothing', async () => {
  await pass(59_000)
  await expect.element(sheet).toBeVisible()
  await pass(2000)
  await expect.element(sheet).not.toBeInTheDocument()
  expect(readPreferences().activateDrovana).toBe(true)
})
