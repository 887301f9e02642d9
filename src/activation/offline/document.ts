// What the older backend says of an event, in the only file of its archive that is no picture, layout or sound.
import { toCamel } from '../../core/values/texts.ts'

export type OfflineEventDocument = {
  event: { id?: number | string; status: string; name?: string; language?: string }
  session: { availableTypes?: readonly unknown[]; backCamera?: unknown }
  screenTimeouts: object
  sharing: { sms?: unknown; airdrop?: unknown; email?: { senderName?: string } }
  printing: object
  branding?: { appName?: string }
  externalSession?: object
  slomo?: { slomoBoomerang?: unknown }
  video?: { maxVideoDuration?: number }
  /** A sound for all videos. */
  audio?: unknown
}

const required = ['event', 'session', 'screenTimeouts', 'sharing', 'printing'] as const

/** Throws when the text describes no event. One for a sharing station needs to offer no sessions. */
export function readDocument(text: string, isStation = false): OfflineEventDocument {
  const document = keysToCamel(JSON.parse(text, dropForeignFiles)) as OfflineEventDocument | null
  const missing = required.find((group) => !isObject(document?.[group]))
  if (!document || missing) throw new Error(`the event's description has no ${missing}`)
  if (!isStation && !Array.isArray(document.session.availableTypes)) throw new Error('the event offers no sessions')
  if (!isStation && !document.event.id) throw new Error('the event has no id')
  return document
}

export const isObject = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** A copy in which every key is written like the preferences' fields. */
export function keysToCamel(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(keysToCamel)
  if (!isObject(value)) return value
  return Object.fromEntries(Object.entries(value).map(([key, member]) => [toCamel(key), keysToCamel(member)]))
}

const references = [
  'overlay',
  'videoOverlay',
  'backgroundImage',
  'positioning',
  'overlayPositioning',
  'attractScreen',
  'audio',
]

/** A file outside of the event's folder counts as missing. */
const dropForeignFiles = (key: string, value: unknown) =>
  references.includes(toCamel(key)) && typeof value === 'string' && leadsOut(value) ? undefined : value

export function leadsOut(path: string) {
  let depth = 0
  return path.split('/').some((name) => {
    if (name === '..') depth--
    else if (name && name !== '.') depth++
    return depth < 0
  })
}
