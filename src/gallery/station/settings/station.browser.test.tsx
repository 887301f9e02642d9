/*
 * Drives the offline sharing settings in a browser, from taps on rows and sheets to the
 * preferences and codes that come out. Each test sets its preferences before the page renders,
 * because the page reacts to later changes differently than to what it finds at the start. Some
 * tests therefore open with a running station, and others switch it on afterwards by
 * updatePreferences.
 */
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../../app/collectScreens.ts'
import { StackView } from '../../../app/StackView.tsx'
import { setSpeed } from '../../../core/clock.ts'
import {
  defaultPreferences,
  type Preferences,
  readPreferences,
  setPreferences,
  updatePreferences,
} from '../../../core/preferences.ts'
import { buildNodes, defaultTree } from '../../../core/tree/defaultTree.ts'
import { parseEventDataValue } from '../../../core/tree/settingValues.ts'
import { translateIfKey } from '../../../i18n/i18n.ts'
import { push } from '../../../shell/navigation.ts'
import { emptyScreens } from '../../../test/emptyScreens.ts'
import { followWindow } from '../../../ui/layout.ts'

const eventData = buildNodes(defaultTree, translateIfKey, (node) => parseEventDataValue(node, true))
/**
 * Has an address but no network code, so the station counts as running while phones can't join it
 * yet.
 */
const running: Partial<Preferences> = { activateDrovana: true, drovanaDeviceIP: '10.0.0.2:8080' }

const row = (name: string | RegExp) => page.getByRole('button', { name })
const sheet = page.getByRole('dialog')
const field = (name: string) => sheet.getByRole('textbox', { name })
/**
 * Matches both kinds of code by the colon in their text, "WIFI:…" and "http:…".
 */
const code = page.getByRole('img', { name: /:/ })

async function open(settings: Partial<Preferences> = {}) {
  setPreferences({ ...defaultPreferences, eventID: 7, eventAccessKey: 'a-b', eventData, ...settings })
  push('SettingsPage', { activePage: 'menu_offline_sharing' })
  // The two screens named here are replaced by empty ones, so that only the settings are under
  // test.
  await render(<StackView screens={{ ...collectScreens(), ...emptyScreens('Main', 'Landingscreen') }} />)
}

beforeEach(async () => {
  await page.viewport(800, 1280)
  followWindow()
  // Rows take one tap a second.
  setSpeed(20)
})

test('an operator names the network, and phones join it by its code', async () => {
  // The station runs before the page opens, so no form comes up by itself and the row can be
  // tapped.
  await open(running)
  await row(/^Generate QR code for the network/).click()
  await expect.element(sheet).toHaveTextContent('Please fill in the WiFi name and password')
  await sheet.getByRole('button', { name: 'OK' }).click()

  await row(/^Add Wifi Details/).click()
  await field('WiFi Name').fill('Party')
  await field('WiFi Password').fill('01234567')
  // WPA is the form's preset. The exact match is needed because "WPA2" contains the same letters.
  await expect.element(sheet.getByRole('button', { name: 'WPA', exact: true, pressed: true })).toBeVisible()
  await sheet.getByRole('button', { name: 'WPA2' }).click()
  await sheet.getByRole('button', { name: 'Save' }).click()
  await row(/^Generate QR code for the network/).click()
  await expect.element(code).toHaveAccessibleName('WIFI:S:Party;T:WPA2;P:01234567;;')
  await expect.element(page.getByText('Password: 01234567')).toBeVisible()
})

test('whoever starts the station without a network is asked for it, once', async () => {
  await open()
  // Must come after rendering: the fault then changes from none to a missing network, which is
  // what opens the form.
  updatePreferences(running)
  await expect.element(sheet).toHaveAccessibleName('Fill in WiFi Details')
  await field('WiFi Name').fill('Party')
  await field('WiFi Password').fill('a;b')
  // Saving "Party" and "a;b" changes the fault from a missing network to a semicolon. That clears
  // the next step and shows the warning, so the form doesn't come back once OK is tapped.
  await sheet.getByRole('button', { name: 'Save' }).click()
  await expect.element(sheet).toHaveTextContent('semicolon')
  await sheet.getByRole('button', { name: 'OK' }).click()
  await expect.element(sheet).not.toBeInTheDocument()
})

test('a semicolon in the password is what keeps phones out, not a field that is empty', async () => {
  // There is no network code here either, but the semicolon is the more precise reason and is
  // reported first.
  await open({ ...running, wifiName: 'Party', wifiPassword: 'a;b' })
  await row(/^Generate QR Code for Drovana station/).click()
  await expect.element(sheet).toHaveTextContent('semicolon')
})

test('the contact card is saved whole, also where the event has fewer fields', async () => {
  const title = { key: 'add_contact_details', option: 'modal', title: 'Card' }
  // The event's tree offers the phone alone. The other fields of the form are saved with their
  // empty presets, so "Old" disappears from name and organization instead of lingering in the
  // contact card.
  const childs = [{ key: 'phone', option: 'input', title: 'Phone' }]
  const tree = [{ key: 'menu_offline_sharing', childs: [{ ...title, childs }] }]
  await open({ eventData: tree, contactName: 'Old', organization: 'Old' })
  await row('Card').click()
  await field('Phone').fill('+1 809')
  await sheet.getByRole('button', { name: 'Save' }).click()
  await expect.poll(readPreferences).toMatchObject({ contactName: '', phone: '+1 809', weblink: '', organization: '' })
})

test('without a settings tree the codes stand there, and wait for the station', async () => {
  await open({ eventData: null })
  const link = row(/^Generate QR code for Local Gallery/)
  await expect.element(link).toBeDisabled()
  // The network code comes along with the address. Without it the change would open the WiFi form
  // over the row that is tapped next.
  updatePreferences({ ...running, drovanaWifiURL: 'WIFI:S:Party;T:WPA;P:01234567;;' })
  await link.click()
  await expect.element(code).toHaveAccessibleName('http://10.0.0.2:8080')
})
