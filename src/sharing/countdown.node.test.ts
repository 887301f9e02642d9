import { expect, test } from 'vitest'
import { defaultPreferences, type Preferences } from '../core/preferences.ts'
import { getSharingTime } from './countdown.ts'

const times = { timeoutSharing: 20, timeoutSharingQr: 8 }
const atOnce = { timeoutSharing: 20, timeoutSharingQr: 0 }
const code = { useQrToStart: true, qrToStartData: { email: 'emma@example.com' } }
const bareCode = { useQrToStart: true, qrToStartData: {} }

test.each<[string, Partial<Preferences>, number | undefined, { interrupted?: boolean; asked?: boolean }?]>([
  ['the usual time', times, 20],
  ['no time', { timeoutSharing: 0 }, 0],
  ['the time of codes, but no code', { ...times, useQrToStart: true }, 8],
  ['no time but that of codes, and no code', { ...times, useQrToStart: true, timeoutSharing: 0 }, 0],
  ['a code with an address', { ...times, ...code }, 8],
  ['a code with an address, and no time', { ...atOnce, ...code }, 0],
  ['a code without an address', { ...times, ...bareCode }, 8],
  ['a code without an address, and no time', { ...atOnce, ...bareCode }, 0],
  [
    'a code without an address, and guests who were asked for one',
    { ...atOnce, ...bareCode, earlySharing: true },
    undefined,
  ],
  ['a code, and guests who looked at a page', { ...times, ...code }, undefined, { interrupted: true }],
  ['a code, and guests who asked for a message', { ...times, ...code }, 8, { interrupted: true, asked: true }],
  ['the same without time', { ...atOnce, ...bareCode, earlySharing: true }, 0, { interrupted: true, asked: true }],
])('with %s', (_, settings, seconds, visit) => {
  const preferences = { ...defaultPreferences, ...settings }
  expect(getSharingTime(preferences, { interrupted: false, asked: false, ...visit })).toBe(seconds)
})
