/*
 * Tells apart the texts that a scanner may deliver: the JSON code of an event, the
 * semicolon-separated code of a station, and anything else, for which both readers answer
 * undefined. What `readEventCode` gives is also handed to `isOfEvent`, which compares it with the
 * event in use.
 */
import { expect, test } from 'vitest'
import { isOfEvent, readEventCode, readStationCode } from './codes.ts'

// A version that is absent or null means `fromZip`, while 1 and '1' both rule it out. The id keeps
// its type, and a missing env becomes an empty string.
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
  const isKey = (code: object, to = event) => isOfEvent(readEventCode(JSON.stringify(code)) as never, to)
  // The id matches across types, '7' against 7.
  expect(isKey({ event_id: '7', key: 'a' })).toBe(true)
  expect(isKey({ event_id: 7, key: 'b' })).toBe(false)
  expect(isKey({ event_id: 8, key: 'a' })).toBe(false)
  // A missing key must not pass as equal to an empty access key.
  expect(isKey({ event_id: 7 }, { eventID: 7, eventAccessKey: '' })).toBe(false)
})

const station = 'WIFI:S:BoothNet;T:WPA;P:secret;U:http://10.0.0.2:8080;;K:station-7;V:1'

test.each([
  [station, { eventName: null, eventBackground: null, eventLogo: null }],
  [`${station};N:Gala;B:null;L:http://l`, { eventName: 'Gala', eventBackground: null, eventLogo: 'http://l' }],
])('%s is the code of a station', (text, more) => {
  // The U part is cut out of the network's text and becomes `url`.
  const network = {
    networkInfo: 'WIFI:S:BoothNet;T:WPA;P:secret;;',
    url: 'http://10.0.0.2:8080',
    eventKey: 'station-7',
  }
  expect(readStationCode(text)).toEqual({ ...network, ...more })
})

test.each([station.replace('V:1', 'V:2'), 'WIFI:S:BoothNet;T:WPA;P:secret;;', '{"event_id":7}'])(
  '%s is none of a station',
  (text) => expect(readStationCode(text)).toBe(undefined),
)
