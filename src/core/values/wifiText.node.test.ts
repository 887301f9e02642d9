import { expect, test } from 'vitest'
import { getWifiUrl, readWifiText } from './wifiText.ts'

const network = { wifiName: 'Party', wifiPassword: '00123', wepWpaWpa2: 'WPA' }

test.each([
  ['Party', '00123', 'WIFI:S:Party;T:WPA;P:00123;;'],
  ['Bar\\Club\\', 'a\\\\b', 'WIFI:S:Bar\\\\Club\\\\;T:WPA;P:a\\\\\\\\b;;'],
])('the network %s comes out of its code as it went in', (wifiName, wifiPassword, text) => {
  expect(getWifiUrl({ ...network, wifiName, wifiPassword })).toBe(text)
  expect(readWifiText(text)).toEqual({ name: wifiName, type: 'WPA', password: wifiPassword })
})

test('half a code names no network', () => {
  expect(readWifiText('WIFI:S:Party;T:WPA')).toBe(undefined)
})

test.each([{ wifiPassword: '' }, { wifiName: 'Tom;Ana' }])('%o has no code', (change) => {
  expect(getWifiUrl({ ...network, ...change })).toBe('')
})
