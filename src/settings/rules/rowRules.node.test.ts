/*
 * Checks the rules for single rows: when they are disabled or hidden, which title they carry and
 * what the device line below them says. Preferences are mostly laid over the defaults, so a case
 * names just what matters to it, and several expectations rest on defaults. Where it makes a
 * difference, a missing record is tried too, since it enables a row but hides one that depends on
 * a switch.
 */
import { expect, test } from 'vitest'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import type { RowContext } from './context.ts'
import { getStatus } from './deviceStatus.ts'
import { getDisabled, getHidden, getTitle } from './rowRules.ts'

const withRecord = (changes: Partial<Preferences>) => ({ ...defaultPreferences, ...changes })

/**
 * Meets each condition of the paper size row that lies in the preferences, so that the list from
 * the page alone decides between the two cases.
 */
const printer = {
  quenvarBoxConnected: true,
  printerSelected: ['DP', 'QW'],
  printingSelectorQuenvarAutomaticPaperSelection: false,
}
/**
 * One template id is enough: the overlay row checks that the list isn't empty, not what it holds.
 */
const template = { ...defaultPreferences.photoTemplateDesign, templateID: [1] }
/**
 * Artwork and a template, but neither overlay nor exported cells. The cases add these one at a
 * time to tell an unfinished mosaic from one without a wall.
 */
const mosaic = { mosaicLayoutArtworkFile: 'a.png', photoTemplateDesign: template }

// With undefined for one header field the size row becomes usable, as it takes an exact false in
// all of its fields to disable it. The preview needs cells on top of the overlay, while the size
// calculator does without them.
test.each<[key: string, disabled: boolean, preferences: Partial<Preferences>, context?: RowContext]>([
  ['country', false, { eventStatus: 'finished' }],
  ['country', true, { eventStatus: 'active' }],
  ['video_compression', true, { applyCompression: false }],
  ['printing_selector_quenvar_paper_sizes', false, printer, { paperSizes: ['6x4'] }],
  ['printing_selector_quenvar_paper_sizes', true, printer, { paperSizes: [] }],
  ['generate_qr_network', false, { activateDrovana: true, drovanaDeviceIP: '10.0.0.2:8080' }],
  ['generate_qr_network', true, { activateDrovana: true, drovanaDeviceIP: '' }],
  ['tab_text_header_size', true, {}],
  ['tab_text_header_size', false, { tabTextHeaderDisplaySingle: true }],
  ['tab_text_header_size', false, { tabTextHeaderDisplaySingle: undefined }],
  ['disclaimer_all_functions', true, { country: 'DE' }],
  ['restrict_manage_gallery', false, { qrRequired: true }],
  ['mosaic_layout_rows', true, {}, { disableMosaicSettings: true }],
  ['mosaic_layout_overlay', false, mosaic],
  ['mosaic_layout_overlay', true, { ...mosaic, photoTemplateDesign: defaultPreferences.photoTemplateDesign }],
  ['mosaic_export_data', true, mosaic],
  ['mosaic_layout_preview', true, { ...mosaic, mosaicLayoutOverlay: '{}' }],
  ['mosaic_layout_preview', false, { ...mosaic, mosaicLayoutOverlay: '{}', mosaicExportData: '[{}]' }],
  ['mosaic_layout_size_calculator', false, { ...mosaic, mosaicLayoutOverlay: '{}' }],
  ['beep_sounds', false, {}],
])('%s: disabled is %j with %j, %j', (key, disabled, preferences, context = {}) => {
  expect(getDisabled(key, context, withRecord(preferences))).toBe(disabled)
  // Repeats each case without a record: even a row that was just disabled has to be usable then.
  expect(getDisabled(key, context, undefined)).toBe(false)
})

test('the PIN hides without its lock, and consent texts without consent', () => {
  for (const [key, field] of [
    ['idle_lock_screen_pin', 'idleLockScreen'],
    ['gdpr_default_on', 'disclaimerAllFunctions'],
  ] as const) {
    // In this order: no record, the switch off, the switch on. Only the last may show the row.
    const hidden = [undefined, withRecord({ [field]: false }), withRecord({ [field]: true })].map((stored) =>
      getHidden(key, stored),
    )
    expect(hidden).toEqual([true, true, false])
  }
  // A row that depends on no field stays visible even without a record.
  expect(getHidden('idle_lock_screen', undefined)).toBe(false)
})

test('titles', () => {
  // The space before the mark stays, so the expected title ends with one.
  expect(getTitle('Pulse (Android Only)', {})).toBe('Pulse ')
  expect(getTitle('AirDrop', {}, 'sharing_method_airdrop')).toBe('Device Sharing')
  expect(getTitle('Connect', { connectedDevices: [] }, 'bt_achha_connect')).toBe('Connect')
  // An empty list in the line above keeps the row's own title; one controller is enough to change
  // it.
  expect(getTitle('Connect', { connectedDevices: [{ name: 'A1' }] }, 'bt_achha_connect')).toBe('Disconnect from Device')
  const printers = 'printing_selector_quenvar_available_printers'
  expect(getTitle('Printers', { printerConnected: true }, printers)).toBe('Disconnect from Printer')
})

test.each<[line: string | undefined, key: string, preferences: Partial<Preferences>, context?: RowContext]>([
  [undefined, 'bt_default_connect', {}, { connectedDevices: [] }],
  ['A1', 'bt_default_connect', {}, { connectedDevices: [{ name: 'A1' }, { name: 'B2' }] }],
  ['DP, QW', 'printing_selector_quenvar_available_printers', printer],
  ['DP', 'printing_selector_quenvar_available_printers', { printerSelected: 'DP' }],
  ['192.168.12.1 (auto)', 'printing_selector_quenvar_connection_handling', {}],
  [
    '192.168.11.1',
    'printing_selector_quenvar_connection_handling',
    { printingSelectorQuenvarConnectionHandling: 'manual' },
  ],
  ['127.0.0.1', 'printing_selector_quenvar_connection_handling', { mirrorBoothEnabled: true }],
  [undefined, 'printing_selector_print_connection_handling', {}],
  ['Wireless (Auto IP)', 'printing_selector_print_connection_handling', { printingSelectorPrintConnectionType: 'wcm' }],
  [
    '10.0.0.9',
    'printing_selector_print_connection_handling',
    { printingSelectorPrintConnectionType: 'wcm', printingWCMHost: '10.0.0.9' },
  ],
])('the device line %j below %s with %j', (line, key, preferences, context = {}) => {
  // The optional access lets undefined stand for a row without any line.
  expect(getStatus(key, context, withRecord(preferences))?.value).toBe(line)
})

test('a lost print box can be looked for again, but not twice at once', () => {
  // Never called: the tests compare that the same function comes back as onRetry.
  const retryConnection = () => {}
  const status = (context: RowContext) =>
    getStatus('printing_selector_quenvar_connection_handling', context, defaultPreferences)
  // toMatchObject, because the status also holds an address that doesn't matter to this test.
  expect(status({ retryConnection, errorConnecting: true })).toMatchObject({
    isActive: false,
    errorConnecting: true,
    allowRetry: true,
    onRetry: retryConnection,
  })
  expect(status({ retryConnection, loadingStatus: true })).toMatchObject({ isLoading: true, allowRetry: false })
  // Without a callback there is nothing to retry, even though no attempt is under way.
  expect(status({})).toMatchObject({ allowRetry: false })
  const chosen = withRecord({ printerSelected: ['DP'], quenvarBoxConnected: false })
  // The printer keeps its line while the box is away and is merely inactive.
  expect(getStatus('printing_selector_quenvar_available_printers', {}, chosen)).toEqual({
    value: 'DP',
    isActive: false,
  })
})
