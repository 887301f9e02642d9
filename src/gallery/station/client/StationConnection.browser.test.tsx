/*
 * Plays the main screen of a device in station mode, with the wireless network replaced by answers
 * that the test gives by hand. It follows one try that is overtaken by a visit to the menu, and a
 * second one whose failure the operator is told.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../../app/collectScreens.ts'
import { StackView } from '../../../app/StackView.tsx'
import { pass, setSpeed } from '../../../core/clock.ts'
import { defaultPreferences, setPreferences } from '../../../core/preferences.ts'
import { getNetworkName, joinNetwork } from '../../../platform/devices/wifi.ts'
import { goBack, navigate, rebuild, reset } from '../../../shell/navigation.ts'

vi.mock('../../../platform/devices/wifi.ts', { spy: true })

test('a station joins its network on the main screen, and names it when that fails', async () => {
  // Each try to join leaves its `resolve` here, so `answers[0]` settles the first and `answers[1]`
  // the second.
  const answers: ((joined: Awaited<ReturnType<typeof joinNetwork>>) => void)[] = []
  vi.mocked(joinNetwork).mockImplementation(() => new Promise((resolve) => answers.push(resolve)))
  // The device is in no network, so the component has to try to join.
  vi.mocked(getNetworkName).mockResolvedValue(undefined)
  const connecting = page.getByText('Connecting to Drovana network')
  const hint = page.getByText('Issues connecting?')
  const alert = page.getByRole('dialog', { name: 'Error' })

  setPreferences({
    ...defaultPreferences,
    eventID: 7,
    drovanaStationMode: true,
    drovanaStationNetworkInfo: 'WIFI:S:BoothNet;T:WPA;P:secret of it;;',
  })
  reset('Main')
  rebuild()
  await render(<StackView screens={collectScreens()} />)
  await expect.element(connecting).toBeVisible()
  await expect.element(hint).not.toBeInTheDocument()
  setSpeed(0)
  // The ten seconds after which the notice adds its hint.
  await pass(10_000)
  await expect.element(hint).toBeVisible()
  setSpeed(1)

  // Nobody there hears of the first try.
  navigate('Menu')
  await expect.element(page.getByRole('button', { name: 'Close Drovana Mode' })).toBeVisible()
  // Leaving the main screen has cancelled this run, so its failure raises no alert later on.
  answers[0]?.({ ok: false, reason: 'no connection came about' })
  goBack()
  // Coming back starts a run of its own, which asks for the network again.
  await expect.poll(() => answers.length).toBe(2)
  await expect.element(connecting).toBeVisible()
  await expect.element(alert).not.toBeInTheDocument()
  answers[1]?.({ ok: false, reason: 'no connection came about' })
  await expect.element(alert).toHaveTextContent('Unable to connect to network BoothNet')
  await expect.element(connecting).not.toBeInTheDocument()
})
