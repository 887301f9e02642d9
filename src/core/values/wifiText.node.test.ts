import { expect, test } from 'vitest'
import { getWifiUrl, readWifiText } from './wifiText.ts'

const network = { wifiName: 'Party', wifiPassword: '00123', wepWpaWpa2: 'WPA' }

test('a network comes out of its code as it went in', () => {
  const text = getWifiUrl(network)
  expect(text).toBe('WIFI:S:Party;T:WPA;P:00123;;')
  expect(readWifiText(text)).toEqual({ name: 'Party', type: 'WPA', password: '00123' })
  expect(readWifiText('WIFI:S:Party;T:WPA')).toBe(undefined)
})

test.each([{ wifiPassword: '' }, { wifiName: 'Tom;Ana' }])('%o has no code', (change) => {
  expect(getWifiUrl({ ...network, ...change })).toBe('')
})
