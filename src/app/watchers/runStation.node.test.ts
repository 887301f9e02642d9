/*
 * Runs the station against a fake server that notes what it is asked, on a clock that moves only
 * when a test moves it. The tests switch the station on and off and compare its preferences and
 * the noted requests. The variables the server reads are set back before each test.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { pass, setSpeed } from '../../core/clock.ts'
import { defaultPreferences, readPreferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import { HttpServer } from '../../gallery/station/HttpServer.ts'
import { closeAlert, getAlert } from '../../shell/alert.ts'
import { setAddresses } from '../../test/network.ts'
import { runStation, startDrovanaServer } from './runStation.ts'

/** What the server was asked for, and how it takes it. */
let asked: string[] = []
let works = true
let breaks = false
let isRunning = false
const answer = (name: string) => async () => {
  // Noted before anything can go wrong, so refused and broken requests are in the list too.
  asked.push(name)
  if (breaks) throw new Error('no server')
  return works
}
const start = answer('start')
const server = {
  ...HttpServer,
  port: 8080,
  // One that runs is asked now and then whether it still does.
  startServer: async () => {
    // The station asks again every 30 seconds. Only a start that finds the server at rest is
    // noted, so these checks add nothing while it runs.
    if (!isRunning) isRunning = await start()
    return isRunning
  },
  stopServer: () => {
    isRunning = false
    return answer('stop')()
  },
  generateHTML: async () => void asked.push('pages'),
}

const setAddress = (address?: string) => setAddresses(address ? { wlan0: address } : {})

const station = () => {
  const { activateDrovana, drovanaDeviceIP } = readPreferences()
  return [activateDrovana, drovanaDeviceIP]
}

/** Its own writes start nothing more. */
async function rests(expected: string[]) {
  await pass(60_000)
  expect([asked, getAlert()]).toEqual([expected, undefined])
}

let stop = () => {}
beforeEach(() => {
  setSpeed(0)
  asked = []
  works = true
  breaks = false
  isRunning = false
  setAddress('10.0.0.2')
  setPreferences({ ...defaultPreferences, eventID: 7 })
  stop = runStation(server)
})
afterEach(async () => {
  stop()
  closeAlert()
  // The lock in startDrovanaServer outlives a test and opens only after a second on this clock.
  // Without this step the next test's start could be ignored.
  await pass(1000)
})

test('a station runs from its confirmation until it is switched off', async () => {
  updatePreferences({ activateDrovana: true })
  expect(getAlert()?.title).toBe('SETTINGS_ENABLE_DROVANA')
  closeAlert()
  startDrovanaServer(server)
  startDrovanaServer(server)
  await expect.poll(station).toEqual([true, '10.0.0.2:8080'])

  // The server now refuses to stop, but deactivateDrovana doesn't look at the answer and clears
  // the address all the same.
  works = false
  updatePreferences({ activateDrovana: false })
  await expect.poll(station).toEqual([false, ''])
  await rests(['start', 'pages', 'stop'])
})

// Without an address the start gives up before it reaches the server, so nothing is noted. A taken
// port and an error both show up only after one request.
test.each<[string, () => void, string[]]>([
  ['without a network', () => setAddress(), []],
  ['whose port is taken', () => (works = false), ['start']],
  ['that breaks', () => (breaks = true), ['start']],
])('a station %s stays switched on, and asks nobody again', async (_, prepare, expected) => {
  prepare()
  updatePreferences({ activateDrovana: true })
  closeAlert()
  // The start ends with a sleep of one second on the halted clock. Awaited without letting time
  // pass, it would never end.
  await Promise.all([startDrovanaServer(server), pass(1000)])
  expect(station()).toEqual([true, ''])
  await rests(expected)
})

test('a station that is switched off while it starts stops again', async () => {
  updatePreferences({ activateDrovana: true })
  closeAlert()
  startDrovanaServer(server)
  updatePreferences({ activateDrovana: false })
  await expect.poll(() => asked).toContain('stop')
  await expect.poll(station).toEqual([false, ''])
  // Writing the address wakes the watcher within that same update. It finds the station switched
  // off and asks for the stop before the start gets as far as the pages.
  await rests(['start', 'stop', 'pages'])
})

test('a station that is switched on while it stops is asked for again', async () => {
  updatePreferences({ activateDrovana: true, drovanaDeviceIP: '10.0.0.2:8080' })
  updatePreferences({ activateDrovana: false })
  // The stop is still being awaited here. It then clears the address but leaves the switch on, and
  // a station without an address asks for confirmation again.
  updatePreferences({ activateDrovana: true })
  await expect.poll(() => getAlert()?.title).toBe('SETTINGS_ENABLE_DROVANA')
  expect(station()).toEqual([true, ''])
})

test('after a restart guests find the station again, wherever this machine is and as soon as its port is free', async () => {
  stop()
  updatePreferences({ activateDrovana: true, drovanaDeviceIP: '10.0.0.9:8080' })
  works = false
  stop = runStation(server)
  // The pages come first because keepUp has to wait for the machine's address before it asks the
  // server to start.
  await expect.poll(() => asked).toEqual(['pages', 'start'])
  expect(station()).toEqual([true, '10.0.0.9:8080'])

  works = true
  await pass(30_000)
  await expect.poll(station).toEqual([true, '10.0.0.2:8080'])
  setAddress('10.0.0.3')
  await pass(30_000)
  await expect.poll(station).toEqual([true, '10.0.0.3:8080'])
  // The network is gone for a moment.
  setAddress()
  await pass(30_000)
  expect(station()).toEqual([true, '10.0.0.3:8080'])
  // The first start failed and the second, 30 seconds later, worked. After that a new address is
  // only written down, and a missing one ends the check early, so no third start is noted.
  await rests(['pages', 'start', 'start'])
})
