import { beforeEach, expect, test, vi } from 'vitest'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import type { Edits } from '../page/editors.ts'
import { generalEdits } from './generalEdits.ts'
import { interfaceEdits } from './interfaceEdits.ts'

/** Tells of the hidden areas, or takes a passcode. */
const further = vi.fn()
beforeEach(() => void further.mockClear())

/** What a tap on the row writes; for a row with a sheet, what its result does. */
function press(edits: Edits, key: string, value: boolean | string, now: Partial<Preferences> = {}, result?: unknown) {
  const detail = [{ key: 'values', values: '{"NL":"Netherlands","BE":"Belgium"}' }]
  const answer = edits[key]?.({ key, detail }, value, { ...defaultPreferences, ...now })
  if (!answer || !('sheet' in answer)) return answer
  const done = answer.save((result ?? answer.sheet.value) as never)
  return typeof done === 'function' ? done() : done
}

const hidden = { showGallery: false, showSettings: false, showHeader: false }

test.each<[what: string, now: Partial<Preferences>, key: string, value: boolean, told: number]>([
  ['the last piece goes', hidden, 'show_liveview', true, 1],
  ['the last piece comes back', { ...hidden, showLiveview: false }, 'show_liveview', false, 0],
  ['others are left', {}, 'show_gallery', true, 0],
  ['one other is left', hidden, 'show_header', true, 0],
])(
  "when %s of the main screen's header, operators are told of the hidden areas if they need them",
  (...[, now, key, value, told]) => {
    expect(press(interfaceEdits(further), key, value, now)).toEqual([{ key, val: !value }])
    expect(further).toHaveBeenCalledTimes(told)
  },
)

test.each<[key: string, now: Partial<Preferences>, chosen: unknown, val: string | number]>([
  ['icon_sizes', {}, undefined, 100],
  ['icon_sizes', { iconSizes: '50' }, undefined, 50],
  ['icon_sizes', {}, { label: 'Small', value: 50 }, 50],
  ['app_theme', { appTheme: 'dark' }, undefined, 'dark'],
  ['app_theme', { appTheme: 'dark' }, { label: 'Light', value: 'light' }, 'light'],
])('%s with %o: choosing %o writes %j', (key, now, chosen, val) => {
  expect(press(interfaceEdits(further), key, '', now, chosen)).toEqual([{ key, val }])
})

const unprotected = [
  { key: 'app_protection_mode', val: 'disabled' },
  { key: 'restrict_manage_gallery', val: false },
]

test.each<[now: Partial<Preferences>, tapped: string, changes: unknown]>([
  [{}, 'QR Code', [{ key: 'app_protection_mode', val: 'qr_code' }]],
  [{}, 'Passcode', 'a new passcode'],
  [{ passwordRequired: true }, 'Change Passcode', 'a new passcode'],
  [{ passwordRequired: true }, 'Disable App Protection Mode', unprotected],
  [{ qrRequired: true }, 'Disable App Protection Mode', unprotected],
  [{ qrRequired: true }, 'Change Passcode', []],
])('a menu with %o: "%s" leads to %j', (now, tapped, changes) => {
  further.mockReturnValue('a new passcode')
  expect(press(generalEdits(further), 'app_protection_mode', '', now, tapped)).toEqual(changes)
})

test('an event may offer only one way to protect the menu', () => {
  const detail = [{ key: 'values', values: '{"passcode":"Code","disabled":"Off"}' }]
  const answer = generalEdits(further).app_protection_mode?.({ detail }, 'disabled', defaultPreferences)
  expect(answer).toMatchObject({ sheet: { options: [{ title: 'Passcode' }] } })
})

test.each([
  ['BE', 'BE'],
  [undefined, 'NL'],
])('a country is stored by its code: %j chosen where NL is stored', (chosen, val) => {
  expect(press(generalEdits(further), 'country', '', { country: 'NL' }, chosen)).toEqual([{ key: 'country', val }])
})
