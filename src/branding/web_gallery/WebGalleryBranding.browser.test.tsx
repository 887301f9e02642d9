/*
 * Runs the page of the web gallery inside the app's own stack of screens, against a test cloud
 * whose parts can be made to fail. Each test starts from a freshly loaded event with Main as the
 * only route, opens the page with its route parameters, taps through it by the visible names, and
 * then reads the stored values from the preferences. Two parts of the cloud matter here: 'probe'
 * stands behind the question whether there is a connection, and 'events' behind the uploads.
 */
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import testEvent from '../../../cloud/events/examples/testEvent.ts'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { pass, setSpeed } from '../../core/clock.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { listNodes, mapNodes } from '../../core/tree/settingsTree.ts'
import type { SettingsPageParams } from '../../settings/routes.ts'
import { getRoute, push, reset } from '../../shell/navigation.ts'
import { chooseFile } from '../../test/chooseFile.ts'
import { cloud } from '../../test/cloud.ts'
import { emptyScreens } from '../../test/emptyScreens.ts'

/**
 * For a string the whole name must match, so that '0' or 'Done' finds no longer name; a pattern
 * ignores exact.
 */
const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
const tab = (name: string) => page.getByRole('tab', { name })
const sheet = (name: string) => page.getByRole('dialog', { name })
/**
 * Finds a node by its key at any depth of the event. A missing node and one without a value both
 * give undefined.
 */
const read = (key: string) => listNodes(readPreferences().eventData ?? []).find((node) => node.key === key)?.value

async function open(params: Partial<SettingsPageParams> = {}) {
  push('SettingsPage', { activePage: 'menu_web_gallery_branding', ...params })
  await render(<StackView screens={{ ...collectScreens(), ...emptyScreens('Main') }} />)
}

/** Rows answer one tap a second. */
async function tap(...names: (string | RegExp)[]) {
  for (const name of names) {
    // Where several buttons share a name, the last in the document is taken, which is the one of
    // the sheet drawn after the page.
    await expect.element(button(name).last()).toBeEnabled()
    ;(button(name).last().element() as HTMLElement).click()
    await pass(1000)
  }
}

// The cloud is mended before the event is loaded, because a test may end with a part still failing
// and the load would then fail as well.
beforeEach(async () => {
  setSpeed(20)
  await cloud.mend('probe')
  await cloud.mend('events')
  reset('Main')
  expect(await loadEventFromJSON({ env: 'prod', eventID: testEvent.id, accessKey: testEvent.accessKey })).toBe(true)
})

test('the sheet for a lost connection waits for an open editor, and leads back', async () => {
  await open()
  await tap(/^Gallery Name/)
  // The connection is lost while the editor of the name is open, and the browser's own event for
  // it is sent by hand.
  await cloud.fail('probe', { status: 503 })
  dispatchEvent(new Event('offline'))
  await page.getByRole('textbox').fill('Emma & Noah')
  await pass(1000)
  await expect.element(sheet('Error')).not.toBeInTheDocument()
  await tap('Done')
  await expect.element(sheet('Error')).toHaveTextContent(/internet connection/)
  // What was typed during the outage is still kept in the preferences once the editor is done.
  expect(read('tab_logo_gallery_name')).toBe('Emma & Noah')
  await tap('OK')
  // Closing the error goes back one route, and below the settings page lies Main.
  expect(getRoute()).toBe('Main')
})

test('it waits for an upload, too', async () => {
  const logo = await (await fetch('/assets/art/wedding/logo.png')).blob()
  chooseFile(new File([logo], 'rose.png', { type: 'image/png' }))
  await open({ activeTab: 'webgallery_branding_tab_logo' })
  // The upload is held open, so that the connection can be lost in the middle of it.
  await cloud.fail('events', { held: true, status: 500 })
  await tap(/^Upload Logo/, 'Select file', 'Confirm')
  await cloud.fail('probe', { status: 503 })
  dispatchEvent(new Event('offline'))
  await pass(1000)
  await expect.element(sheet('Error')).not.toBeInTheDocument()
  // Now the held upload ends with a refusal, and the sheet that had to wait may appear.
  await cloud.fail('events', { status: 500 })
  await expect.element(sheet('Error')).toBeVisible()
  // What leaves is inert.
  expect(document.querySelectorAll(':not([inert]) > [role=dialog]')).toHaveLength(1)
})

test('each tab asks for the connection again', async () => {
  // The first question stays without an answer. Only a new one, asked because the tab has changed,
  // can meet the 503 that is set below.
  await cloud.fail('probe', { held: true })
  await open()
  await cloud.untilHeld('probe')
  await cloud.fail('probe', { status: 503 })
  await tab('Layout').click()
  await expect.element(sheet('Error')).toBeVisible()
})

test('a passcode protects the gallery, also when another one was not finished', async () => {
  await open({ activeTab: 'webgallery_branding_tab_security' })
  // Choosing the mode only opens the passcode entry; nothing is stored before that ends.
  const choosePasscode = () => tap(/^Protection Mode/, 'Passcode', 'Confirm')
  await choosePasscode()
  // Closing without a code must leave the mode as it was, here disabled.
  await tap('Close')
  expect(read('tab_security_protection_mode')).toBe('disabled')
  await choosePasscode()
  // Spreading the text taps one digit at a time. The leading zeros show that the code is kept as
  // text and not as a number.
  await tap(...'00123', 'Done')
  const stored = () => ['tab_security_protection_mode', 'tab_security_passcode'].map(read)
  expect(stored()).toEqual(['passcode', '00123'])
  await choosePasscode()
  // Giving up a second time must not take away the passcode that already protects the gallery.
  await tap('Close')
  expect(stored()).toEqual(['passcode', '00123'])
})

test('a logo that is no picture, or that the backend refuses, leaves the stored one', async () => {
  const key = 'tab_logo_logo_upload'
  const upload = async (file: File) => {
    chooseFile(file)
    await tap(/^Upload Logo/, 'Select file', 'Confirm')
    // Without this wait the comparison with the old value could pass simply because the upload was
    // still running.
    await expect.element(sheet('Uploading file...')).not.toBeInTheDocument()
  }
  await open({ activeTab: 'webgallery_branding_tab_logo' })
  const before = read(key)
  // An SVG names itself an image, yet it must not replace the logo.
  await upload(new File(['<svg xmlns="http://www.w3.org/2000/svg"/>'], 'drawn.svg', { type: 'image/svg+xml' }))
  expect(read(key)).toBe(before)

  const logo = await (await fetch('/assets/art/wedding/logo.png')).blob()
  // This file is a proper PNG, so only the refusal of the backend can keep it out. The same file
  // gets through once the cloud is mended.
  await cloud.fail('events', { status: 500 })
  await upload(new File([logo], 'rose.png', { type: 'image/png' }))
  expect(read(key)).toBe(before)

  await cloud.mend('events')
  await upload(new File([logo], 'rose.png', { type: 'image/png' }))
  await expect.poll(() => read(key)).toContain('rose.png')
})

test('a search leads to the tab of its row, and never hides the name', async () => {
  await open({
    activeTab: 'webgallery_branding_tab_text',
    search: { key: 'tab_text_header_color', title: 'Header Color' },
  })
  const rows = () => [...document.querySelectorAll('main section b')].map(({ textContent }) => textContent)
  // The search is for "Header Color", which "Sub Header Color" contains as well. The gallery's
  // name does not match and still stands above them.
  await expect.poll(rows).toEqual(['Gallery Name', 'Header Color', 'Sub Header Color'])
})

// "Spacing" does not contain "Layout", so it would be missing if the title of the tab were used as
// a filter.
test('a search for a tab wants all of its rows', async () => {
  const key = 'webgallery_branding_tab_layout'
  await open({ activeTab: key, search: { key, title: 'Layout' } })
  await expect.element(button(/^Spacing/)).toBeVisible()
  await expect.element(tab('Layout')).toHaveAttribute('aria-selected', 'true')
})

test('an event without a text tab has the others', async () => {
  // Keeps the tabs for logo and security and drops the others. Nodes that are no tabs stay, also
  // those without a key, which count as an empty text.
  const isLeft = ({ key = '' }) => !key.startsWith('webgallery_branding_tab_') || /logo|security/.test(key)
  updatePreferences(({ eventData }) => ({
    eventData: mapNodes(eventData ?? [], (node) => ({ ...node, childs: node.childs?.filter(isLeft) })),
  }))
  // The event is changed before the page opens, because the page keeps the tabs that it found
  // first. It starts on the text tab, which is gone, and so shows no results.
  await open()
  await expect.element(page.getByText('0 results found')).toBeVisible()
  expect(page.getByRole('tab').elements()).toHaveLength(2)
  await tab('Logo').click()
  await expect.element(button(/^Favicon/)).toBeVisible()
})

test('the background has the rows of its type', async () => {
  await open({ activeTab: 'webgallery_branding_tab_background' })
  await expect.element(button(/^Upload Background/)).toBeVisible()
  // The new type must swap the rows at once, without leaving the tab.
  await tap(/^Background Type/, 'Color', 'Confirm')
  await expect.element(button(/^Background Color/)).toBeVisible()
  await expect.element(button(/^Upload Background/)).not.toBeInTheDocument()
})

// The same story as in the test of the editor alone, but here through the real page and its stored
// preferences.
test('only styles that browsers understand are stored, and a fault costs no text', async () => {
  const key = 'tab_custom_css_global_code'
  const field = page.getByRole('textbox')
  const message = page.getByRole('alert')
  async function save(text: string) {
    await field.fill(text)
    await tap('Save')
  }
  await open({ activeTab: 'webgallery_branding_tab_custom_css' })
  await tap(/^Custom CSS/)
  const faulty = 'a { color: rad }\nb { color: teal }\nc { colr: red }'
  await save(faulty)
  await expect.element(message).toHaveTextContent('Error in line 1, Error in line 3')
  await expect.element(sheet('Validating CSS...')).not.toBeInTheDocument()
  await expect.element(field).toHaveValue(faulty)
  expect(document.activeElement).not.toBe(field.element())
  // The faulty text is only in the field; the preferences must not have it.
  expect(read(key)).not.toBe(faulty)

  await save('b { color: teal }')
  await expect.poll(() => read(key)).toBe('b { color: teal }')
  await expect.element(sheet('Custom CSS')).not.toBeInTheDocument()

  await tap(/^Custom CSS/)
  await expect.element(field).toHaveValue('b { color: teal }')
  await expect.element(message).not.toBeInTheDocument()
  await save('')
  // A value that is empty and one that is gone both count as removed.
  await expect.poll(() => read(key)).toBeFalsy()
})
