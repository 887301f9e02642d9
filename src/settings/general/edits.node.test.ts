import { beforeEach, expect, test, vi } from 'vitest'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import { changeLanguage } from '../../i18n/i18n.ts'
import { canConfirm, noWork } from '../../ui/sheet/rules.ts'
import type { Sheet, SheetProps } from '../../ui/sheet/types.ts'
import { type Edits, getChoices } from '../page/editors.ts'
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

test('a name without its blanks is stored, and blanks alone are none', () => {
  const save = (name: string) => press(generalEdits(further), 'event_name', 'Gala', {}, name)
  expect(save(' Emma & Noah ')).toEqual([{ key: 'event_name', val: 'Emma & Noah' }])
  const answer = generalEdits(further).event_name?.({}, 'Gala', defaultPreferences)
  const { sheet } = answer as { sheet: Sheet }
  const canSave = (value: string) =>
    canConfirm({ ...sheet, show: true, onClose() {} } as SheetProps, { ...noWork, value })
  expect(['', '  ', ' a'].map(canSave)).toEqual([false, false, true])
})

test('countries have the names and the order of the language that the booth speaks', () => {
  const detail = [{ key: 'countries', values: '{"BE":"Belgium","DE":"Germany","ES":"Spain","other":"Elsewhere"}' }]
  const offer = (language: string) => {
    changeLanguage(language)
    return getChoices({ detail }).map(({ label }) => label)
  }
  expect(offer('es-ES')).toEqual(['Alemania', 'Bélgica', 'Elsewhere', 'España'])
  expect(offer('fr')).toEqual(['Allemagne', 'Belgique', 'Elsewhere', 'Espagne'])
  // Its texts are English, too.
  expect(offer('en_GB')).toEqual(['Belgium', 'Elsewhere', 'Germany', 'Spain'])
  changeLanguage('en')
})

test.each([
  ['BE', 'BE'],
  [undefined, 'NL'],
])('a country is stored by its code: %j chosen where NL is stored', (chosen, val) => {
  expect(press(generalEdits(further), 'country', '', { country: 'NL' }, chosen)).toEqual([{ key: 'country', val }])
})
