import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../../app/collectScreens.ts'
import { StackView } from '../../../app/StackView.tsx'
import { setSpeed } from '../../../core/clock.ts'
import { defaultPreferences, type Preferences, readPreferences, setPreferences } from '../../../core/preferences.ts'
import { buildNodes, defaultTree } from '../../../core/tree/defaultTree.ts'
import { mapNodes } from '../../../core/tree/settingsTree.ts'
import { parseEventDataValue } from '../../../core/tree/settingValues.ts'
import { translateIfKey } from '../../../i18n/i18n.ts'
import type { SystemPrinter } from '../../../platform/devices/printing.ts'
import type { PageProps } from '../../../settings/registry.ts'
import { push } from '../../../shell/navigation.ts'
import { ManageQuenvar } from '../ManageQuenvar.ts'

/** The addresses at which somebody answers, and what they have heard. */
const network = vi.hoisted(() => ({ boxes: [] as string[], modules: [] as string[], forgotten: [] as string[] }))

vi.mock('../../../platform/devices/tcp.ts', () => ({
  connectTo({ host }: { host: string }, onText: (text: string) => void) {
    const data = { names: ['DP-80', 'QW-41'], sizes: ['6x4', '6x8'] }
    let end = () => {}
    const ended = network.boxes.includes(host)
      ? new Promise((resolve) => {
          end = () => resolve({ ok: true })
        })
      : Promise.resolve({ ok: false, reason: 'nobody answers', silent: true })
    return { ended, sendText: () => onText(JSON.stringify({ status: 'OK', data })), end: () => end() }
  },
}))
/** How the system's own printer does, and does once it was told to go on. */
const system = vi.hoisted(() => ({ now: undefined as SystemPrinter | undefined, next: {} as Partial<SystemPrinter> }))
vi.mock('../../../platform/devices/printing.ts', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  findSystemPrinter: async () => system.now,
  resumeSystemPrinter: async () => system.now && { ...system.now, ...system.next },
}))
vi.mock('../printerModule.ts', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  checkSFTPHost: async (host: string) => network.modules.includes(host),
  forgetModule: (host: string) => network.forgotten.push(host),
}))

const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
const tab = (name: string) => page.getByRole('tab', { name, exact: true })
const stored = (fields: Partial<Preferences>) => expect.poll(readPreferences).toMatchObject(fields)
const eventData = buildNodes(defaultTree, translateIfKey, (node) => parseEventDataValue(node, true))

/** Waits until the sheet before has gone. */
async function confirm(name = 'Confirm') {
  await button(name).click()
  await expect.poll(() => page.getByRole('dialog').query()).toBe(null)
}

async function open(fields: Partial<Preferences> = {}, search?: PageProps['search']) {
  setPreferences({ ...defaultPreferences, eventID: 1, eventData, ...fields })
  await render(<StackView screens={collectScreens()} />)
  push('SettingsPage', { activePage: 'menu_print', pageTitle: 'Printer', search })
}

beforeEach(async () => {
  await page.viewport(800, 1280)
  // Taps are guarded for a second.
  setSpeed(20)
  Object.assign(network, { boxes: [], modules: [], forgotten: [] })
  ManageQuenvar.shared.disconnectQuenvar()
})

test('an operator finds the print box at an address of its own, and chooses printer and paper', async () => {
  await open()
  await tab('Quenvar').click()
  await stored({ printingSelectorQuenvar: true, printingSelectorPrint: false })
  await button('Retry').click()
  await expect.element(page.getByText(/couldn't connect to the Quenvar box/)).toBeVisible()
  await confirm('OK')
  await expect.element(page.getByText('192.168.12.1 (auto): Unable to Connect')).toBeVisible()

  network.boxes = ['10.0.0.9']
  await button(/^Connection Handling/).click()
  await button('Options: Manual IP').click()
  const field = page.getByRole('textbox')
  for (const wrong of ['10.0.0', '10.0.0.256', '10.0.0.9.1', '']) {
    await field.fill(wrong)
    await expect.element(button('Confirm')).toBeDisabled()
  }
  await button(/wired IP/).click()
  await expect.element(field).toHaveValue('192.168.11.1')
  await field.fill('010.0.0.09')
  await confirm()
  await stored({
    printingSelectorQuenvarConnectionHandling: 'manual',
    quenvarManualIp: '10.0.0.9',
    quenvarBoxConnected: false,
  })
  await button('Retry').click()
  await expect.element(page.getByText('10.0.0.9: Connected')).toBeVisible()
  await expect.element(page.getByText('DP-80, QW-41: Connected')).toBeVisible()

  await button(/^Disconnect from Printer/).click()
  await stored({ printerSelected: null, quenvarBoxConnected: true })
  await button(/^Available Printers/).click()
  await button('DP-80, QW-41').click()
  await button('Connect').click()
  await stored({ printerSelected: ['DP-80', 'QW-41'] })
  await page.getByRole('switch', { name: /^Automatic Paper/ }).click()
  await button(/^Available Paper Sizes/).click()
  await button('6x8').click()
  await expect.element(button('6x8')).toHaveAttribute('aria-current', 'true')
  await confirm()
  await stored({ printingSelectorQuenvarPaperSizes: '6x8' })

  await tab('None').click()
  await stored({ printingSelectorQuenvar: false, printerSelected: null })
  await expect.poll(() => ManageQuenvar.shared.isConnected).toBe(false)
})

/** As an event has it whose texts are in a language that the booth doesn't speak. */
const german = mapNodes(eventData, (node) => {
  const title = { printing_selector_quenvar_margin_top: 'Oben', printing_selector_quenvar_margin_left: 'Links' }
  return { ...node, title: title[node.key as keyof typeof title] ?? node.title }
})

test.each([
  { what: 'whatever the event calls them', tree: german, top: 'Oben', left: 'Links' },
  { what: 'also for an event without a settings tree', tree: null, top: 'Top', left: 'Left' },
])('each margin belongs to its side, $what', async ({ tree, top, left }) => {
  await open({ eventData: tree, printingSelectorQuenvar: true })
  await button(/^Add Margin/).click()
  await page.getByRole('textbox', { name: top }).fill('5')
  await page.getByRole('textbox', { name: left }).fill('-3')
  await confirm()
  await stored({
    printingSelectorQuenvarMarginTop: 5,
    printingSelectorQuenvarMarginBottom: 0,
    printingSelectorQuenvarMarginLeft: 3,
    printingSelectorQuenvarMarginRight: 0,
  })
})

test('a printer of the booth is tested at the address that counts, which forgets the module there before', async () => {
  network.modules = ['192.168.5.1']
  await open({ printingSelectorPrint: true, printingSelectorPrintAutoPrint: true })
  await button(/^Connection Type/).click()
  await button('WCM').click()
  await confirm()
  await stored({ printingSelectorPrintConnectionType: 'wcm', printingSelectorPrintAutoPrint: false })
  await button('Retry').click()
  await expect.element(page.getByText('Wireless (Auto IP): Unable to Connect')).toBeVisible()
  await button(/^Connection Handling/).click()
  await button('Wired (Auto IP)').click()
  await confirm()
  await expect.element(page.getByText('Wired (Auto IP): Not Connected')).toBeVisible()
  expect(network.forgotten).toEqual(['192.168.5.1'])
  await button('Retry').click()
  await expect.element(page.getByText('Wired (Auto IP): Connected')).toBeVisible()
})

const stopped: SystemPrinter = {
  name: 'DS-40',
  state: 'stopped',
  since: 'disabled since 9 pm',
  isLocked: false,
  reasons: ['media-empty-error', 'paused'],
  message: 'Paper End',
}
const idle: Partial<SystemPrinter> = { state: 'idle' }
const silent = 'The printer may not exist or is unavailable at this time.'

test.each<[line: string, now: SystemPrinter | undefined, lineAfter: string, next: Partial<SystemPrinter>]>([
  ['DS-40: No paper', stopped, 'DS-40: No problem known', idle],
  ['DS-40: No paper', stopped, 'DS-40: Stopped. Resume it in', { isLocked: true }],
  ['DS-40: Stopped (Too hot)', { ...stopped, reasons: ['paused'], message: 'Too hot' }, 'No problem', idle],
  ['DS-40: Switched off', { ...stopped, state: 'printing', reasons: [], message: silent }, 'No problem', idle],
  ['Android Print: No printer found', undefined, 'No printer found', {}],
])("operators read of the system's own printer: %s", async (line, now, lineAfter, next) => {
  Object.assign(system, { now, next })
  await open({ printingSelectorPrint: true, printingSelectorPrintConnectionType: 'android' })
  await expect.element(page.getByText(line)).toBeVisible()
  await button('Retry').click()
  await expect.element(page.getByText(lineAfter)).toBeVisible()
})

test.each([
  { tab: 'quenvar', field: 'printingSelectorQuenvar', others: false },
  { tab: 'print', field: 'printingSelectorPrint', others: true },
])('a search hides other rows only where it can be taken back: $tab', async ({ tab, field, others }) => {
  await open({ [field]: true }, { key: `printing_selector_${tab}_auto_print`, title: 'Auto Print Every Session' })
  await expect.element(page.getByRole('switch', { name: /^Auto Print/ })).toBeVisible()
  expect(button(/^Connection Handling/).query() !== null).toBe(others)
  expect(button('Search').query() === null).toBe(others)
})
