// What the booth did and what went wrong: a text file for each event, or for each day without one.
import { append, exists, externalFiles, list, read, remove } from '../../platform/files.ts'
import { onHostLine } from '../../platform/hostLog.ts'
import { date } from '../clock.ts'
import { MMKV_PREFERENCES } from '../storageKeys.ts'
import { readJson } from '../store.ts'
import { safeName } from '../values/texts.ts'
import { redactSecrets } from './secrets.ts'

const folder = `${externalFiles}/debugLogs`

type LoadedEvent = { eventID: string | number; eventName: string }
type Line = { time: Date; event: LoadedEvent | undefined; message: string; getDetails?: () => object }

const waiting: Line[] = []
let writing: Promise<void> | undefined

/**
 * Adds a line to the log. Returns at once. Secrets and guests' addresses are masked. The details end the line as JSON.
 * They are asked for while it is written: by then the screen shows what the caller has changed.
 */
export function debugLog(message: string, getDetails?: () => object) {
  waiting.push({ time: date(), event: readEvent(), message, getDetails })
  writing ??= writeAll().finally(() => {
    writing = undefined
  })
}

/** Notes what the device host has to say too, from now on. */
export const logHostLines = () => onHostLine((line) => debugLog(`Host: ${line}`))

/** The whole log of the current event; nothing without an event. */
export async function getLog(): Promise<string | undefined> {
  const event = readEvent()
  if (!event) return undefined
  await writing
  const onFailure = (reason: string) => debugLog(`Error getting the debug log: ${reason}`)
  return (await read(`${folder}/${await findFile(date(), event)}`, onFailure)) ?? ''
}

/** Removes a file, or a folder with everything in it, and notes it. Answers the error text when that fails. */
export async function deleteFile(path: string): Promise<string | undefined> {
  const removed = await remove(path)
  if (removed.ok) debugLog(`Deleted file successfully: ${path}`)
  else debugLog(`Deleting file failed: ${path}. Error: ${removed.reason}`)
  return removed.ok ? undefined : removed.reason
}

/** Removes log files that nobody has written to for 30 days. */
export async function cleanLogs() {
  const oldest = date()
  oldest.setDate(oldest.getDate() - 30)
  for (const { path, modified } of (await list(folder)) ?? []) {
    if (modified < oldest.getTime()) deleteFile(path)
  }
}

function readEvent(): LoadedEvent | undefined {
  const { eventID, eventName } = readJson<Partial<LoadedEvent>>(MMKV_PREFERENCES) ?? {}
  return eventID ? { eventID, eventName: eventName ?? '' } : undefined
}

/** Lines that come while others are being written go out together, in order. */
async function writeAll() {
  while (waiting.length > 0) {
    const lines = waiting.splice(0)
    if (!(await exists(externalFiles))) continue
    const files = new Map<string, string>()
    for (const line of lines) {
      const file = await findFile(line.time, line.event)
      const text = textOf(line)
      console.log(text)
      files.set(file, `${files.get(file) ?? ''}${text}\n`)
    }
    for (const [file, text] of files) await append(`${folder}/${file}`, text)
  }
}

function textOf({ time, event, message, getDetails }: Line) {
  const name = event ? `${event.eventID}_${event.eventName}: ` : ''
  const details = getDetails ? JSON.stringify(redactSecrets(getDetails())) : ''
  return `[${dateText(time)} ${timeText(time)}]: ${name}${redactSecrets(message)}${details}`
}

/** An event's file keeps the date of its first line. Only the very id counts: 12 is not 123, nor a day in December. */
async function findFile(time: Date, event: LoadedEvent | undefined) {
  if (!event) return `Logfile ${dateText(time)}.txt`
  // The id may come from a scanned code.
  const end = ` ${safeName(event.eventID)}.txt`
  const found = (await list(folder))?.find(
    ({ name }) => /^Event \d+-\d+-\d+ /.test(name) && name.replace(/^Event \S+/, '') === end,
  )
  return found?.name ?? `Event ${dateText(time)}${end}`
}

const dateText = (time: Date) => `${time.getFullYear()}-${time.getMonth() + 1}-${time.getDate()}`

/** "09:07:03 GMT+0100": the middle of what the language itself writes. */
const timeText = (time: Date) => time.toTimeString().replace(/ \(.*/, '')
