import { expect, test, vi } from 'vitest'
import { defaultPreferences, readPreferences, setPreferences, updatePreferences } from './preferences.ts'
import { MMKV_PREFERENCES } from './storageKeys.ts'
import { storageDel } from './store.ts'

test('every field has a default of the kind that a stored record can hold', () => {
  expect(Object.keys(defaultPreferences)).toHaveLength(478)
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
