import { beforeEach, expect, onTestFinished, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../../core/clock.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import '../../ui/base.css'
import { NoticeBanner } from '../NoticeBanner.tsx'
import { notYet } from '../watchers/notYet.ts'
import { runStation } from '../watchers/runStation.ts'
import { ShellSheets } from './ShellSheets.tsx'

const sheet = page.getByRole('dialog')
const button = (name: string) => page.getByRole('button', { name, exact: true })

beforeEach(async () => {
  setSpeed(0)
  notYet.clear()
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

test('an operator who confirms sees how the station starts, and that it could not', async () => {
  await button('Confirm').click()
  await expect.element(page.getByText('The server could not be started.')).toBeVisible()
  await pass(3000)
  await expect.element(sheet).not.toBeInTheDocument()
  await expect.element(page.getByText('The server could not be started.')).not.toBeVisible()
  expect(readPreferences()).toMatchObject({ activateDrovana: true, drovanaDeviceIP: '' })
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
