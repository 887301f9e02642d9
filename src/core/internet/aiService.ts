// The service that makes AI pictures: how it is asked for one, and its catalogues of scenes and styles.
import { download, remove } from '../../platform/files.ts'
import type { Answer, FormPart } from '../../platform/internet/http.ts'
import { services } from '../../platform/internet/services.ts'
import { date, now, ofDevice, Run, sleep } from '../clock.ts'
import { debugLog } from '../log/debugLog.ts'
import { getVideoResolution } from '../media/ffmpeg.ts'
import { isImage } from '../media/fileTypes.ts'
import type { AIScene, WorkflowStyle } from '../records.ts'
import { MMKV_AI_FILTERS, MMKV_AI_TEMPLATES } from '../storageKeys.ts'
import { readJson, writeJson } from '../store.ts'

/** What a scene does with guests. */
export const AICategory = {
  /** Gives their faces to the people in a picture. */
  FACESWAP: 'faceswap',
  GENERATIVE: 'generative',
  WORLDSWAP: 'worldswap',
  CARTOON: 'cartoon',
  /** An event's own filter. */
  CUSTOM: 'custom',
  BACKGROUND: 'background',
  CLOTHES: 'clothes',
  COMPOSITION: 'comp',
} as const

/** How long a picture may take the service, and its guests may wait for it. */
export const LONGEST_PICTURE = 300_000

/** What the service says about a picture. A text tells why it says nothing. */
export type AIReply = { image?: string; jobId?: number | string; error?: unknown } | string

/** The answer's JSON, whatever its status, or why there is none. */
export const readReply = <Reply extends object>(answer: Answer): Reply | string => {
  const reply = answer.json<Reply>()
  return reply && typeof reply === 'object' ? reply : (answer.reason ?? `status ${answer.status} without JSON`)
}

/** Asks for a picture, or for what becomes of one. */
export const askForPicture = async (path: string, parts: FormPart[], headers?: Record<string, string>) =>
  readReply<Exclude<AIReply, string>>(await services.ai.post(path, { parts, headers, timeout: LONGEST_PICTURE }))

/** How long guests wait after others have met its silence. */
const LONGEST_IN_SILENCE = 30_000

/** Whether guests have waited in vain, or given up, and no picture or refusal has come since. */
let isSilent = false

/**
 * Waits for what guests have asked for, until they give up. Only an object is an answer of the service. One that comes too
 * late is nobody's any more, but the next guests wait as usual again.
 */
export async function waitForPicture<Reply extends object>(
  asked: Promise<Reply | string | false | undefined>,
  signal: AbortSignal,
): Promise<Reply | undefined> {
  const answered = asked.then((reply) => {
    if (typeof reply !== 'object') return undefined
    isSilent = false
    return reply
  })
  const begun = now()
  const wait = new Run()
  signal.addEventListener('abort', () => wait.cancel(), { signal: wait.signal })
  const patience = async () => {
    if ((await wait.wait(ofDevice(LONGEST_IN_SILENCE))) && !isSilent)
      await wait.wait(ofDevice(LONGEST_PICTURE - LONGEST_IN_SILENCE))
  }
  const reply = await Promise.race([answered, patience().then(() => undefined)])
  wait.cancel()
  // Whoever hears at once that there is no connection has met no silence.
  if (!reply && (signal.aborted || now() - begun > ofDevice(LONGEST_IN_SILENCE))) isSilent = true
  return reply
}

const HOUR = 3_600_000
/** Somebody stands before an empty page. */
export const LONGEST_LIST = 10_000
/** For a new one, when there is an old one to show. */
const LONGEST_UPDATE = 3000

/** The service's scenes, or why they can't be had. */
export const getAITemplates = () =>
  readCatalogue<{ templates?: AIScene[] }>(MMKV_AI_TEMPLATES, '/templates', 'templates')

/** The service's styles with their groups, or why they can't be had. */
export const getAIFilters = () => readCatalogue<AIFilters>(MMKV_AI_FILTERS, '/workflow', 'filters')

export type AIFilters = { filters?: WorkflowStyle[]; categories?: { id: string; name: string }[] }

/** The last list serves for an hour, and then until a new one has come. A refusal holds none. */
async function readCatalogue<Reply extends object>(key: string, path: string, list: keyof Reply) {
  const stored = readJson<{ date: number; data: Reply }>(key)
  const known = stored?.data?.[list] ? stored : undefined
  const age = known ? date().getTime() - known.date : Number.NaN
  if (known && age >= 0 && age <= HOUR) return known.data

  const ask = async () => {
    const reply = readReply<Reply>(await services.ai.get(path, { deadline: LONGEST_LIST }))
    const isList = typeof reply === 'object' && !!reply[list]
    if (isList) writeJson(key, { date: date().getTime(), data: reply })
    return isList || !known ? reply : known.data
  }
  return known ? Promise.race([ask(), sleep(ofDevice(LONGEST_UPDATE)).then(() => known.data)]) : ask()
}

/** Brings a picture that the service has made to a folder. An empty text when it can't be had: an error page is none. */
export async function fetchPicture(address: string, folder: string, failure: string): Promise<string> {
  const name = nameOf(address)
  // Two pictures may have one name there.
  const path = `${folder}/${crypto.randomUUID()}-${name}`
  const { ok, reason } = name ? await download(address, path) : { ok: false, reason: 'no address of a picture' }
  if (ok && (await getVideoResolution(path))) return path
  if (ok) remove(path)
  debugLog(`${failure}: ${reason ?? 'this is no picture'}`)
  return ''
}

/** The last part of its path, such that no program takes a part of it for something else. */
function nameOf(address: string) {
  if (!URL.canParse(address)) return undefined
  const { protocol, pathname } = new URL(address)
  const name = pathname.slice(pathname.lastIndexOf('/') + 1).replace(/[^\w.-]/g, '_')
  if (!/^https?:$/.test(protocol) || /^\.*$/.test(name)) return undefined
  return isImage(name) ? name : `${name}.jpg`
}

/** An address as the log may show it: a signed one opens a guest's picture. */
export const withoutQuery = (address: string) => address.replace(/[?#].*/s, '')
