/*
 * Feeds texts of Wi-Fi codes to both functions, on a device that is in the network "Garden", and
 * looks at what reaches `joinNetwork`.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { getNetworkName, joinNetwork } from '../../../platform/devices/wifi.ts'
import { connectionStatus, connectToDrovanaNetwork } from './network.ts'

vi.mock('../../../platform/devices/wifi.ts', { spy: true })

beforeEach(() => {
  vi.mocked(getNetworkName).mockResolvedValue('Garden')
  vi.mocked(joinNetwork).mockReset().mockResolvedValue({ ok: true })
})

// Each row has the text, whether the device is already in that network, and what joining is asked
// for. Names differ by case, but "wep" counts in either. A network without a password is
// recognised, yet never joined.
test.each([
  ['WIFI:S:Garden;T:WPA2;P:secret;;', true, { wep: false }],
  ['WIFI:S:Garden;T:wep;P:secret;;', true, { wep: true }],
  ['WIFI:S:garden;T:WPA;P:secret;;', false, { wep: false }],
  ['WIFI:S:Garden;T:nopass;P:;;', true, undefined],
  ['WIFI:S:Garden;T:WPA', false, undefined],
  ['', false, undefined],
])('%s', async (text, isThere, joined) => {
  expect(await connectionStatus(text)).toBe(isThere)
  expect(await connectToDrovanaNetwork(text)).toBe(!!joined)
  // An empty list means that no call was made at all.
  expect(vi.mocked(joinNetwork).mock.calls).toMatchObject(joined ? [[{ password: 'secret', ...joined }]] : [])
})

test('a device that may not know where it is says so', async () => {
  vi.mocked(joinNetwork).mockResolvedValue({ ok: false, reason: 'locationPermissionMissing' })
  expect(await connectToDrovanaNetwork('WIFI:S:Garden;T:WPA;P:secret;;')).toBe('location_needed')
})
