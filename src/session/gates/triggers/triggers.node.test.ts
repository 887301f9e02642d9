/*
 * Checks the plain functions behind the triggers without a browser: what `readStartCode` makes of
 * a text, and at which heading the followers of `followStart` and `followTurn` first answer true.
 * Both followers remember earlier headings, so each row gets a new one.
 */
import { expect, test } from 'vitest'
import { defaultPreferences } from '../../../core/preferences.ts'
import { followTurn } from '../../shots/recording/endAfterTurn.ts'
import { followStart } from './followStart.ts'
import { readStartCode } from './startCode.ts'

/**
 * The ID is text here and a number in the codes below; they must match all the same.
 */
const event = { ...defaultPreferences, eventID: '7', eventAccessKey: 'a-b' }
const all = { sharingMethodEmail: true, sharingMethodSms: true, sharingMethodWhatsapp: true }
const none = { email: '', sms: '', whatsapp: '' }

// Only the first plus goes, so '+31+6' becomes '31+6'. In the last row no method is on: the
// contact is empty, yet the session starts.
test.each([
  [{ qr_trigger_version: 1, email: '', sms: '+31612345678', whatsapp: '' }, all, { ...none, sms: '31612345678' }],
  [{ qr_trigger_version: '1', whatsapp: '+31+6' }, all, { ...none, whatsapp: '31+6' }],
  [{ qr_trigger_version: 1, email: 'a@b.c', name: 'Emma' }, all, { ...none, email: 'a@b.c' }],
  [{ qr_trigger_version: 1, email: 'a@b.c', sms: '31' }, { sharingMethodSms: true }, { ...none, sms: '31' }],
  [{ qr_trigger_version: 1, sms: '31' }, {}, none],
])('a contact code tells where the result goes: %o', (code, methods, contact) => {
  expect(readStartCode(JSON.stringify(code), { ...event, ...methods })).toEqual({ contact })
})

test("the event's own code starts a session, and says nothing about its guests", () => {
  expect(readStartCode('{"event_id":7,"key":"a-b","version":1,"env":"prod"}', event)).toEqual({})
})

// Version 0 counts as no version, and values that aren't text count as empty. Such codes are then
// tried as event codes, and fail there too.
test.each([
  '{"event_id":8,"key":"a-b"}',
  '{"event_id":7,"key":"b"}',
  '{"event_id":7}',
  '{"email":"a@b.c"}',
  '{"qr_trigger_version":0,"email":"a@b.c"}',
  '{"qr_trigger_version":1,"email":{},"sms":null,"whatsapp":""}',
  'https://example.com',
  '4006381333931',
])('%s starts nothing', (text) => {
  expect(readStartCode(text, { ...event, ...all })).toBe(undefined)
})

/** The first heading at which it answers true. */
const findEnd = (follow: (heading: number) => boolean, headings: number[]) =>
  headings.find((heading) => follow(heading))

// From 355 to 5 the plain difference is 350, well over 20, and the real turn of 10 exceeds the 5
// of trembling. From 359 to 1 it is 358, but the turn is only 2.
test.each([
  ['far enough', 20, [100, 110, 115, 119, 120], 120],
  ['the other way', 20, [100, 90, 80], 80],
  ['as the operator wants it', 90, [100, 189, 190], 190],
  ['across north, where less is enough', 20, [355, 359, 5], 5],
  ['not at all: it only trembles, and looks north', 20, [359, 1, 358, 2, 359], undefined],
])('the booth has left its place: %s', (_, offset, headings, end) => {
  expect(findEnd(followStart(offset), headings)).toBe(end)
})

// Turns back and forth cancel out, so swinging never adds up to a full circle.
test.each([
  ['to the right', [100, 200, 300, 350, 50, 99, 100], 100],
  ['to the left', [10, 350, 200, 100, 11, 9], 9],
  ['from north', [360, 90, 180, 270, 359, 1], 1],
  ['not yet: it swings', [350, 10, 350, 10, 350, 10, 350, 10], undefined],
])('the booth has turned once around itself: %s', (_, headings, end) => {
  expect(findEnd(followTurn(), headings)).toBe(end)
})
