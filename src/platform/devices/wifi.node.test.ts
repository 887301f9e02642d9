import { afterAll, beforeAll, expect, test } from 'vitest'
import { createWifi } from '../../../host/devices/wifi.ts'
import { plugInWifi } from '../../../test/devices/wireless.ts'
import { setAddresses } from '../../test/network.ts'
import { getIpAddress } from '../device.ts'
import { forgetNetwork, getNetworkName, isWifiOn, joinNetwork } from './wifi.ts'

let wifi: Awaited<ReturnType<typeof plugInWifi>>
beforeAll(async () => {
  wifi = await plugInWifi()
})
afterAll(() => wifi.unplug())

test.each([
  ['Garden', 'WPA', '"psk": "12345678"'],
  ['-a', 'WPA', '"psk": "-a secret"'],
  ['Bar: the \\ house ', 'WPA', '"psk": "$(echo 1)"'],
  ['Café 🎉', 'WPA', '"psk": "Café \'24\'"'],
  ['00:23:F8:7E:12:B1', 'WPA', '"psk": "password"'],
  ['Old', 'WEP', '"wep-key0": "12345"'],
] as const)('the network "%s" is found, joined with its password, and forgotten', async (name, security, secret) => {
  await wifi.switchOn(name, security)
  expect(await getNetworkName()).toBe(undefined)
  const network = { name, password: secret.split('"')[3] ?? '', wep: security === 'WEP' }
  // A second try of its own would end the first.
  expect(await Promise.all([joinNetwork(network), joinNetwork(network)])).toEqual([{ ok: true }, { ok: true }])
  expect(await getNetworkName()).toBe(name)
  await expect.poll(wifi.heard).toContain(secret)
  await forgetNetwork(name)
})

/** A GoPro on a cable, and another one's Wi-Fi. */
const cameras = { enx0: '172.21.134.55', wlan1: '10.5.5.101' }
const modem = { usb0: '192.168.8.100' }
const wireless = { wlan2: '10.0.0.3', wlan0: '10.0.0.2' }

test.each([
  ['in the network of that name', 'Garden', { ...cameras, ...modem, ...wireless }, '10.0.0.2'],
  ['in another wireless network', 'Elsewhere', { ...cameras, ...modem, ...wireless }, '10.0.0.3'],
  ['on a cable', 'Garden', { ...cameras, eth0: '10.0.0.4' }, '10.0.0.4'],
  ['nowhere among its cameras', 'Garden', cameras, ''],
])('phones find this machine %s', async (_, name, addresses, expected) => {
  await wifi.switchOn('Garden')
  await joinNetwork({ name: 'Garden', password: '12345678' })
  setAddresses(addresses)
  expect(await getIpAddress(name)).toBe(expected)
})

test('a join that fails tells why, without the password', async () => {
  const network = { name: 'Gone', password: 'whisper it' }
  expect(await joinNetwork(network)).toEqual({ ok: false, reason: 'the network is out of reach' })
  await wifi.switchOn('Gone')
  await wifi.refuse()
  expect(await joinNetwork(network)).toEqual({ ok: false, reason: 'no connection came about' })
})

test('Wi-Fi that is switched off is noticed', async () => {
  expect(await isWifiOn()).toBe(true)
  await wifi.switchOff()
  expect(await isWifiOn()).toBe(false)
})

test('a system that says nothing holds up no page that has left', async () => {
  wifi.hang()
  const left = new AbortController()
  const { join, current } = createWifi(left.signal)
  const calls = [join({ name: 'Garden', password: '12345678' }), current()]
  const waiting = new Promise((resolve) => setTimeout(resolve, 300, 'waiting'))
  expect(await Promise.race([...calls, waiting])).toBe('waiting')
  left.abort()
  expect(await Promise.all(calls)).toEqual([{ ok: false, reason: 'the network is out of reach' }, undefined])
})
