import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import type { Preferences } from '../core/preferences.ts'
import { ManageQuenvar } from '../devices/printing/ManageQuenvar.ts'
import { assetPath, type Done } from '../platform/files.ts'
import { getRoute } from '../shell/navigation.ts'
import { mediaPath, openSharing } from '../test/sharing.tsx'
import { followWindow } from '../ui/layout.ts'

/** A print box, as the device host shows it to the page. */
const box = vi.hoisted(() => ({ isThere: true, unplug: (_done: Done) => {} }))
vi.mock('../platform/devices/tcp.ts', () => ({
  connectTo(_device: object, onText: (text: string) => void) {
    const ended = new Promise<Done>((resolve) => {
      box.unplug = resolve
    })
    if (!box.isThere) box.unplug({ ok: false, reason: 'ECONNREFUSED', silent: true })
    const sendText = async () => onText('{"status":"OK","data":{"names":["DP"],"sizes":["6x4"]}}')
    return { ended, sendText, end: () => box.unplug({ ok: true }) }
  },
}))

const button = (name: string) => page.getByRole('button', { name, exact: true })

let settle = (_done: Done) => {}

/** An operator has connected the box, and guests have a photo. */
async function open(settings: Partial<Preferences> = {}) {
  await page.viewport(800, 1280)
  followWindow()
  box.isThere = true
  await ManageQuenvar.shared.connect()
  const chosen = { printingSelectorQuenvar: true, printerSelected: ['DP'], printerOptionAvailable: true }
  await openSharing({ timeoutSharing: 60, ...chosen, ...settings })
  const job = new Promise<Done>((resolve) => {
    settle = resolve
  })
  return vi.spyOn(ManageQuenvar.shared, 'print').mockReturnValue(job)
}

beforeEach(() => ManageQuenvar.shared.disconnectQuenvar())

test('guests print as many copies as they want, and are back at their photo', async () => {
  const print = await open()
  await button('Print').click()
  await page.getByRole('button', { name: 'Copies' }).click()
  await button('3').click()
  await expect.element(button('3')).toHaveAttribute('aria-current', 'true')
  await button('Confirm').click()
  // A double click that is tried again would look for a button that has another name by then.
  await button('Print').click()
  // The banner, which says the same, is a button too.
  const pressed = page.getByRole('main').getByRole('button', { name: 'Printing...' })
  await expect.element(pressed).toBeDisabled()
  ;(pressed.element() as HTMLElement).click()
  await page.getByRole('main').getByRole('button', { name: 'Close' }).click()
  expect(getRoute()).toBe('OverlayPrint')
  settle({ ok: true })
  await expect.poll(getRoute).toBe('SharingPage')
  expect(print.mock.calls).toEqual([[mediaPath, 3]])
})

test('a print that fails is told, and guests get on', async () => {
  await open()
  await button('Print').click()
  await button('Print').click()
  settle({ ok: false, reason: '' })
  await expect.element(page.getByText('An error has occurred, please try again.')).toBeVisible()
  await expect.poll(getRoute).toBe('SharingPage')
  await expect.element(button('Print')).toBeVisible()
})

test('a mirror booth shows its own animation while it prints', async () => {
  const files = [assetPath('lotties/CountdownAnimation.json')]
  await open({ mirrorBoothEnabled: true, printingMirrorboothFile: files })
  await button('Print').click()
  await button('Print').click()
  await expect.poll(() => document.querySelector('[data-route=OverlayPrint] svg [clip-path]')).toBeTruthy()
  settle({ ok: true })
  await expect.poll(getRoute).toBe('SharingPage')
})

test('guests learn that the box is lost, and connect it again', async () => {
  await open()
  const reconnect = button('Connect the printer again')
  await expect.element(button('Print')).toBeVisible()
  await expect.element(reconnect).not.toBeInTheDocument()
  box.isThere = false
  box.unplug({ ok: false, reason: 'ECONNRESET' })
  const lost = page.getByText('Quenvar box connectivity cannot be retrieved.')
  await expect.element(lost).toBeVisible()
  await expect.element(button('Print')).not.toBeInTheDocument()
  await reconnect.click()
  await expect.element(lost).toBeVisible()
  box.isThere = true
  await reconnect.click()
  await expect.element(page.getByText('Quenvar box is successfully reconnected.')).toBeVisible()
  await expect.element(button('Print')).toBeVisible()
})
