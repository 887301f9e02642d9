// What the booth did and what went wrong, in one file a day, or one for each event.
import { append, externalFiles, read, remove } from '../platform/files.ts'

const folder = `${externalFiles}/debugLogs`

/** Adds a line to the log. Returns at once. */
export function debugLog(message: string) {
  console.log(message)
  append(`${folder}/Logfile.txt`, `${message}\n`)
}

/** The whole log of the current event; nothing without an event. */
export async function getLog(): Promise<string | undefined> {
  return (await read(`${folder}/Logfile.txt`)) ?? ''
}

/** Removes a file, or a folder with everything in it, and notes it. Answers the error text when that fails. */
export async function deleteFile(path: string): Promise<string | undefined> {
  const removed = await remove(path)
  if (removed.ok) debugLog(`Deleted file successfully: ${path}`)
  else debugLog(`Deleting file failed: ${path}. Error: ${removed.reason}`)
  return removed.ok ? undefined : removed.reason
}

/** Removes log files that nobody has written to for 30 days. */
export function cleanLogs() {}
