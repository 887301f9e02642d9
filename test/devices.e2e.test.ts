// What operators plug into the booth, from its page in the settings to a guest's session.
import { expect, onTestFinished, test } from 'vitest'
import type { Settings } from '../host/settings.ts'
import { openBooth } from './booth.ts'
import { plugInBluetooth } from './devices/bluetooth.ts'
import { awaitResult, loadEvent } from './guests.ts'

/** An operator loads an event, and opens the page of a device. */
async function openSettings(event: string, title: string, settings?: Partial<Settings>) {
  const booth = await openBooth({ speed: 4, settings })
  onTestFinished(booth.close)
  const tap = (name: string, { exact = true } = {}) => booth.page.getByRole('button', { name, exact }).last().click()
  await loadEvent(booth, event)
  await tap('Settings')
  await tap(title)
  return { ...booth, tap }
}

test('a spinner turns while its guests are filmed', async () => {
  const bluetooth = await plugInBluetooth()
  onTestFinished(bluetooth.end)
  const spinner = bluetooth.switchOn({ name: 'DT-SPIN 7', services: { FFE0: { FFE1: '' } } })
  const { page, tap } = await openSettings('party', 'Bluetooth Methods')
  await page.screenshot({ path: '/tmp/my/d1.png', scale: 'css' })
  await tap('Connect To Bluetooth', { exact: false })
  await tap('DT-SPIN 7')
  await page.screenshot({ path: '/tmp/my/d2.png', scale: 'css' })
  await tap('Connect')
  await page.getByText('DT-SPIN 7: Connected').waitFor()
  await page.screenshot({ path: '/tmp/my/d3.png', scale: 'css' })
  await tap('Back')
  await page.screenshot({ path: '/tmp/my/d4.png', scale: 'css' })
  await tap('Video')
  await tap('1')
  await page.getByRole('button', { name: 'Stop' }).waitFor()
  await expect.poll(() => spinner.writes).toHaveLength(2)
  await page.waitForTimeout(500)
  await tap('Stop')
  await awaitResult(page)
  console.log(JSON.stringify(spinner.writes))
  expect(spinner.writes).toHaveLength(4)
})
