/*
 * Checks how the texts of codes are read and written, without a camera or a backend. Event codes
 * are JSON, station codes are fields in a fixed order, and text that fits neither form must give
 * `undefined`. The last tests write a station's code from preferences and read it back, so that
 * writer and reader keep to the same order.
 */
import { expect, test } from 'vitest'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import { isOfEvent, readEventCode, readStationCode, writeStationCode } from './codes.ts'

// Version 1 may be a number or text. A missing version becomes `NaN` and `null` becomes 0; neither
// equals 1, so both mean the older backend.
test.each([
  [
    { event_id: 7, key: 'a-b', version: 1, env: 'prod' },
    { eventID: 7, accessKey: 'a-b', env: 'prod', fromZip: false },
  ],
  [
    { event_id: '7', key: 'a', version: '1', env: null },
    { eventID: '7', accessKey: 'a', env: '', fromZip: false },
  ],
  [
    { event_id: 7, key: 'a' },
    { eventID: 7, accessKey: 'a', env: '', fromZip: true },
  ],
  [{ event_id: 7, key: 'a', version: null }, { fromZip: true }],
])('%o is the code of an event', (code, read) => {
  expect(readEventCode(JSON.stringify(code))).toMatchObject(read)
})

test.each(['4006381333931', 'https://example.com', 'null', '[1]', '{"key":"a"}', '{"event_id":null}', ''])(
  '%s names no event',
  (text) => expect(readEventCode(text)).toBe(undefined),
)

test('only the whole code of the event in use opens what it locks', () => {
  const event = { eventID: 7, eventAccessKey: 'a' }
  // The cast spares a check for `undefined`, as each code used here has an `event_id`.
  const isKey = (code: object, to = event) => isOfEvent(readEventCode(JSON.stringify(code)) as never, to)
  expect(isKey({ event_id: '7', key: 'a' })).toBe(true)
  expect(isKey({ event_id: 7, key: 'b' })).toBe(false)
  expect(isKey({ event_id: 8, key: 'a' })).toBe(false)
  // The code's missing key is read as an empty text and equals the event's empty key. It is
  // refused all the same, because an empty key opens nothing.
  expect(isKey({ event_id: 7 }, { eventID: 7, eventAccessKey: '' })).toBe(false)
})

/**
 * The double semicolon leaves field 4 empty, which puts `K` at 5 and `V` at 6.
 */
const station = 'WIFI:S:BoothNet;T:WPA;P:secret;U:http://10.0.0.2:8080;;K:station-7;V:1'

// Missing fields and the word `null` both come out as `null`.
test.each([
  [station, { eventName: null, eventBackground: null, eventLogo: null }],
  [`${station};N:Gala;B:null;L:http://l`, { eventName: 'Gala', eventBackground: null, eventLogo: 'http://l' }],
])('%s is the code of a station', (text, more) => {
  const network = {
    networkInfo: 'WIFI:S:BoothNet;T:WPA;P:secret;;',
    url: 'http://10.0.0.2:8080',
    eventKey: 'station-7',
  }
  expect(readStationCode(text)).toEqual({ ...network, ...more })
})

// These fail in turn on the version, on a missing field 5 and on having no fields at all.
test.each([station.replace('V:1', 'V:2'), 'WIFI:S:BoothNet;T:WPA;P:secret;;', '{"event_id":7}'])(
  '%s is none of a station',
  (text) => expect(readStationCode(text)).toBe(undefined),
)

/**
 * The semicolons in the name and the logo are there on purpose: left as they are, they would split
 * a field in two.
 */
const event: Preferences = {
  ...defaultPreferences,
  eventID: 7,
  eventAccessKey: 'a-b',
  eventName: 'Tom; Ana',
  wifiName: 'Party',
  wifiPassword: '00123',
  wepWpaWpa2: 'WPA2',
  drovanaDeviceIP: '10.0.0.2:8080',
  appBrandingEventLogo: '/kalvion/files/event/our logo;1.png',
}

test('what a station writes into its code is read by its clients', () => {
  const text = writeStationCode(event)
  // The semicolon in "Tom; Ana" becomes a space beside the one already there, hence two. One of
  // the network's closing semicolons is dropped, so `E` takes position 4 and `K` stays at 5.
  expect(text).toBe(
    'WIFI:S:Party;T:WPA2;P:00123;U:http://10.0.0.2:8080/;E:7;K:a-b;V:1;N:Tom  Ana;B:null;' +
      'L:http://10.0.0.2:8080/our%20logo%3B1.png;',
  )
  expect(readStationCode(text)).toEqual({
    networkInfo: 'WIFI:S:Party;T:WPA2;P:00123;;',
    url: 'http://10.0.0.2:8080/',
    eventKey: 'a-b',
    eventName: 'Tom  Ana',
    eventBackground: null,
    eventLogo: 'http://10.0.0.2:8080/our%20logo%3B1.png',
  })
})

// Each change takes away something that a phone needs to join the network or find the server, and
// the result is an empty text instead of half a code.
test.each<[string, Partial<Preferences>]>([
  ['a network without a password', { wifiPassword: '' }],
  ['a network that would break the code', { wifiName: 'Tom;Ana' }],
  ['a server that is off', { drovanaDeviceIP: '' }],
])('a station with %s has no code', (_, change) => {
  expect(writeStationCode({ ...event, ...change })).toBe('')
})
