import { expect, test, vi } from 'vitest'
import { defaultPreferences, readPreferences, setPreferences, updatePreferences } from './preferences.ts'
import { MMKV_PREFERENCES } from './storageKeys.ts'
import { storageDel, writeJson } from './store.ts'

test('every field has a default of the kind that a stored record can hold', () => {
  expect(JSON.parse(JSON.stringify(defaultPreferences))).toEqual(defaultPreferences)
  expect(defaultPreferences.gdprDisclaimerText).toMatch(/ /)
})

test('a change builds on the record as it is now, and leaves the rest the same instance', () => {
  setPreferences(defaultPreferences)
  const before = readPreferences()
  updatePreferences({ language: 'pt-BR' })
  updatePreferences(({ sessionID }) => ({ sessionID: sessionID + 1 }))
  expect(readPreferences()).toMatchObject({ language: 'pt-BR', sessionID: 2 })
  expect(readPreferences().selectedPhotoFilters).toBe(before.selectedPhotoFilters)
})

test('a record of an older build has the lists that are new since then', () => {
  writeJson(MMKV_PREFERENCES, { eventID: 7 })
  const { eventID, selectedPhotoFilters, photoBurstPhotoTemplateDesign } = readPreferences()
  expect({ eventID, selectedPhotoFilters, photoBurstPhotoTemplateDesign }).toEqual({
    eventID: 7,
    selectedPhotoFilters: defaultPreferences.selectedPhotoFilters,
    photoBurstPhotoTemplateDesign: defaultPreferences.photoBurstPhotoTemplateDesign,
  })
})

test('of two records made from the same one, the later wins', () => {
  setPreferences(defaultPreferences)
  const held = readPreferences()
  setPreferences({ ...held, sessionID: 5 })
  setPreferences({ ...held, beepSounds: true })
  expect(readPreferences()).toMatchObject({ sessionID: 1, beepSounds: true })
})

test('the log tells what changed, without secrets', async () => {
  const log = vi.spyOn(console, 'log').mockImplementation(() => {})
  storageDel(MMKV_PREFERENCES)
  setPreferences(defaultPreferences)
  updatePreferences({ passcode: 12345, sessionID: 7 })
  await expect.poll(() => log).toHaveBeenCalledWith(expect.stringContaining('"sessionID":7'))
  const [first, second] = log.mock.calls.slice(-2).flat()
  expect(first).toMatch(/: Preferences changed: {}$/)
  expect(second).toMatch(/: Preferences changed: {"passcode":"\*\*\*","sessionID":7}$/)
})

test('of the evening’s results the log names only new ones', async () => {
  const log = vi.spyOn(console, 'log').mockImplementation(() => {})
  const results = ['2.jpg', '1.jpg'].map((path) => ({ path, uploaded: true }))
  setPreferences({ ...defaultPreferences, exScreenCarouselFiles: results })
  const newest = { path: '3.jpg', uploaded: false }
  updatePreferences(({ exScreenCarouselFiles }) => ({ exScreenCarouselFiles: [newest, ...exScreenCarouselFiles] }))
  const change = JSON.stringify({ exScreenCarouselFiles: [newest] })
  await expect.poll(() => log).toHaveBeenCalledWith(expect.stringContaining(`Preferences changed: ${change}`))
})

test('of the settings tree the log names only the changed settings, without secrets', async () => {
  const log = vi.spyOn(console, 'log').mockImplementation(() => {})
  const tree = (pin: string, text: string, filter?: string) => [
    {
      key: 'menu_sessions',
      title: 'Sessions',
      childs: [
        { key: 'countdown_photos', value: 3 },
        { key: 'idle_lock_screen_pin', value: pin },
        { key: 'email_text', value: text },
        { key: 'filter', value: filter },
      ],
    },
  ]
  setPreferences({ ...defaultPreferences, eventData: tree('', 'Hello', 'sepia') })
  const long = 'Your photos. '.repeat(1000)
  updatePreferences({ eventData: tree('0815', `${long}Write to anna@mail.example`) })
  updatePreferences({ eventData: null, sessionID: 8 })
  await expect.poll(() => log).toHaveBeenCalledWith(expect.stringContaining('"sessionID":8'))
  const lines = log.mock.calls.slice(-2).map(([line]) => line.replace(/.*Preferences changed: /, ''))
  expect(lines.map((line) => JSON.parse(line))).toEqual([
    { eventData: { idle_lock_screen_pin: '***', email_text: `${long}Write to ***`, filter: null } },
    { eventData: null, sessionID: 8 },
  ])
})
