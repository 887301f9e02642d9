/*
 * Runs `startAlerts` over a table of cases and compares the names it returns, their order
 * included. Each row gives only what differs from the default preferences and from a machine that
 * gives no cause for a notice.
 */
import { expect, test } from 'vitest'
import { defaultPreferences, type Preferences } from '../../../core/preferences.ts'
import type { VideoEffectEntry } from '../../../core/records.ts'
import { type Findings, startAlerts } from './startAlerts.ts'

/**
 * The values sit on the limits: 2 GB free is not below 2 GB, so no lowStorage, while 5 GB of
 * memory still counts as short. `heavy` alone therefore brings lowMemory, and one byte more
 * prevents it.
 */
const sound: Findings = {
  permitted: true,
  cameraCompatible: true,
  storage: { free: 2_000_000_000, total: 9_000_000_000 },
  memory: 5_000_000_000,
  memoryTold: false,
  updated: false,
}
/**
 * Both flags are set, and the demo wins.
 */
const demo = { isDemoEvent: true, isTestingEvent: true }
const turned = { effect: 'Boomerang' } as VideoEffectEntry
/**
 * 4.5 is over the limit of 4, which itself is not enough.
 */
const heavy = { showSlomo: true, slomoRecordingTime: 4.5, selectedSlomoFilters: [turned] }

test.each<[Partial<Preferences>, Parameters<typeof startAlerts>[1], Partial<Findings>, string[]]>([
  [{}, {}, {}, []],
  [demo, {}, {}, ['demoEvent']],
  [demo, { hideAlerts: true }, {}, []],
  [demo, { refreshAlert: true }, {}, []],
  [demo, { closeAlert: true }, {}, []],
  [{ isTestingEvent: true }, {}, {}, ['testEvent']],
  [{ ...demo, onlineSyncMode: true }, {}, {}, ['testStation']],
  [{ isTestingEvent: true, drovanaStationMode: true }, {}, {}, ['testStation']],
  [{}, {}, { permitted: false, cameraCompatible: false }, ['permissions', 'cameraNotCompatible']],
  [{}, { hideAlerts: true }, { permitted: false, cameraCompatible: false }, ['permissions']],
  [{}, {}, { storage: { free: 1_999_999_999, total: 9_000_000_000 } }, ['lowStorage']],
  [{}, {}, { storage: { free: 0, total: 0 } }, []],
  [heavy, {}, {}, ['lowMemory']],
  [heavy, {}, { memory: 5_000_000_001 }, []],
  [heavy, {}, { memoryTold: true }, []],
  [{ ...heavy, onlineSyncMode: true }, {}, {}, []],
  [{ ...heavy, slomoRecordingTime: 4 }, {}, {}, []],
  [{ ...heavy, selectedSlomoFilters: [] }, {}, {}, []],
])('with %j, asked for %j, the machine %j: %j', (settings, params, found, names) => {
  // The spread is shallow, so a row that changes `storage` must give both `free` and `total`.
  expect(startAlerts({ ...defaultPreferences, ...settings }, params, { ...sound, ...found })).toEqual(names)
})
