// The service that keeps the events. Each event has its own address there, in the preferences' `env`.
import { deviceInfo } from '../../platform/device.ts'
import type { OnProgress } from '../../platform/files.ts'
import { type HttpRequest, request } from '../../platform/internet/http.ts'
import { NEW_API_KALVION_BACKUP, NEW_API_KALVION_DEV, NEW_API_KALVION_PROD, OLD_API_KALVION } from '../constants.ts'
import type { Languages } from '../enums.ts'
import { debugLog } from '../log/debugLog.ts'
import { type Preferences, readPreferences } from '../preferences.ts'
import type { EventDataNode } from '../records.ts'
import { removeSpecialCharacters } from '../values/texts.ts'

type Id = number | string

/** An event as the backend describes it. */
export type BackendEventRecord = {
  event: {
    id: Id
    status: string
    /** Names the account of the event's owner, as `id_user` does. */
    token: string
    id_user: Id
    /** The region of the account's storage: "US" or "EU". */
    bucket: string
    data?: EventDataNode[]
  }
  /** Goes with every further call. */
  token: string
  sharing?: {
    sms?: { sender?: string }
    whatsapp?: { sender?: string; content_sid?: string }
    use_dynamiclinks_service?: boolean
  }
}

const addresses = new Map([
  ['prod', NEW_API_KALVION_PROD],
  ['test', NEW_API_KALVION_DEV],
  ['backup', NEW_API_KALVION_BACKUP],
])

/** The backend's address for the word in an event's code, which may also be an address itself. */
export const resolveEnv = (env: string) => addresses.get(env) ?? env

/** Some things are known to two of the backends only. Any event that isn't from the test backend counts as a real one. */
export const mainBackend = (env: string | null) =>
  env === NEW_API_KALVION_DEV ? NEW_API_KALVION_DEV : NEW_API_KALVION_PROD

/** How this device makes itself known to the backends. */
export const thisDevice = { androidID: deviceInfo.id, deviceName: removeSpecialCharacters(deviceInfo.name) }

/** Where an event is kept, and what it proves itself with. */
export type BackendAccess = Pick<Preferences, 'env' | 'eventToken'>

/** Ids arrive as numbers and as texts, and each backend has its own. */
export const isSameEvent = (one: EventIdentity, other: EventIdentity) =>
  String(one.eventID) === String(other.eventID) && one.env === other.env

export type EventIdentity = Readonly<Pick<Preferences, 'env' | 'eventID'>>

/** The address of something at the backend. Each part of the path is encoded. */
export const backendAddress = (env: string, ...path: readonly Id[]) =>
  [env, ...path.map((part) => encodeURIComponent(part))].join('/')

export const bearer = (eventToken: string | null) => ({ authorization: `Bearer ${eventToken}` })

/** A call about an event that is loaded. */
export const callBackend = (
  { env, eventToken }: BackendAccess,
  path: readonly Id[],
  options: HttpRequest = {},
  onProgress?: OnProgress,
) =>
  request(
    backendAddress(env, ...path),
    { ...options, headers: { ...options.headers, ...bearer(eventToken) } },
    onProgress,
  )

export type OldBackendCall = {
  eventID: Id
  accessKey: string
  androidID: string
  deviceName: string
  /** Such a device stays unknown to the backend. */
  testing?: boolean
}

/** A call to the older backend about an event. */
export const callOldBackend = (
  { eventID, accessKey, androidID, deviceName, testing }: OldBackendCall,
  { query, ...options }: HttpRequest = {},
) =>
  request(backendAddress(OLD_API_KALVION, 'event', eventID, ''), {
    ...options,
    query: {
      ...query,
      key: accessKey,
      ...(testing ? { version: 3 } : { fingerprint: androidID, device_name: deviceName, version: 4 }),
    },
  })

export type EventRequest = {
  env: string
  eventID: Id
  accessKey: string
  androidID?: string
  deviceName?: string
  demo?: boolean
  testing?: boolean
  onlineSync?: boolean
  /** Of a demo event. */
  language?: Languages
}

type EventAnswer = BackendEventRecord & { message?: string }

const requestEvent = ({ env, eventID, accessKey, ...more }: EventRequest) => {
  const { androidID, deviceName, demo, testing, onlineSync, language } = more
  return request(backendAddress(resolveEnv(env), 'events', 'qr'), {
    query: {
      i: eventID,
      t: accessKey,
      s: 'android',
      ...(demo && language ? { l: language } : testing || onlineSync ? {} : { n: deviceName, fp: androidID }),
    },
  })
}

/** An event's description, the text with which the backend refuses it, or undefined when there is no answer to read. */
export async function readJsonEvent(event: EventRequest) {
  // A refusal is read like any other answer, whatever its status.
  const record = (await requestEvent(event)).json<EventAnswer>()
  if (record && !record.event) return record.message || undefined
  // Nobody could leave an event without an id, nor close one without a token.
  if (record?.event.id && record.token) return record
  debugLog(`Can not read the event json file. Event Id: ${event.eventID}`)
  return undefined
}

/** A backend that is busy or broken refuses nothing: a moment later it may answer otherwise. */
export const isRefusal = (status: number) => status >= 400 && status < 500 && status !== 429

/**
 * Whether the backend gives a reason why this device can't have the event: it is closed or deleted, or its key has changed.
 * Asked like a test event's, so that it doesn't count as a device that joins.
 */
export async function isWithheld({ env, eventID, accessKey, oldBackend }: EventRequest & { oldBackend: boolean }) {
  const event = { env, eventID, accessKey, testing: true }
  const answer = await (oldBackend ? callOldBackend({ ...thisDevice, ...event }) : requestEvent(event))
  const { event: described, message } = answer.json<Partial<EventAnswer>>() ?? {}
  // The current backend refuses an event with the status of a success.
  return !described && !!message && (isRefusal(answer.status) || (answer.ok && !oldBackend))
}

type StatusChange = {
  eventID: Id
  env: string
  accessKey: string
  userToken: string
  androidID: string
  deviceName: string
  status: 'active' | 'finished'
  /** The event comes from the older backend. */
  oldBackend?: boolean
  /** Closes the event for all devices, not only for this one. */
  applyToAll?: boolean
}

/** Reports that this device has begun or finished an event. */
export async function changeStatusEvent(change: StatusChange) {
  const { eventID, env, userToken, androidID, status, oldBackend, applyToAll = false } = change
  const answer = oldBackend
    ? await callOldBackend(change, { method: 'POST', query: { status: `kvnac_${status}` } })
    : await request(backendAddress(env, 'events', userToken, eventID), {
        method: 'PUT',
        query: { finger_print: androidID, apply_all: applyToAll, status: applyToAll ? 'closed' : 'active' },
      })
  debugLog(
    answer.ok
      ? `Event ${eventID} changed status to ${status}`
      : `Error changing event ${eventID} status to ${status}, error: ${answer.reason ?? answer.status}`,
  )
  return { ok: answer.ok, status: answer.status }
}

/** Tells the event's owner about this device. Answers the status; nobody depends on it. */
export const sendDeviceInfo = async (report: object) =>
  (await request(`${readPreferences().env}/devices/check`, { method: 'POST', json: report })).status
