import { type BackendAccess, backendAddress, bearer, isRefusal } from '../../core/internet/backend.ts'
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import { FILE_IDS } from '../../core/storageKeys.ts'
import { readJson, writeJson } from '../../core/store.ts'
import { createTurns } from '../../core/turns.ts'
import { encodeFileName, safeName } from '../../core/values/texts.ts'
import { copy, download, noteReplaced } from '../../platform/files.ts'

/** What one load of an event's files shares. A silent backend costs 30 seconds, so it is asked for nothing more then. */
export type Downloads = BackendAccess & {
  isSilent: boolean
  note: (answer: { status: number; silent?: boolean }) => void
  takeTurn: ReturnType<typeof createTurns>
}

export function startDownloads({ env, eventToken }: BackendAccess): Downloads {
  const downloads = { env, eventToken, isSilent: false, note, takeTurn: createTurns(32) }
  function note({ status, silent }: { status: number; silent?: boolean }) {
    downloads.isSilent ||= !!silent
    hasFailed ||= status !== 200 && !isRefusal(status)
  }
  return downloads
}

let hasFailed = false

/** Whether something could not be had since this was last asked, which may be had later. */
export function takeFailure() {
  const answer = hasFailed
  hasFailed = false
  return answer
}

type FileID = number | string

/** Which of the event's files lies at a path, as far as this device knows. */
export const findFileID = (path: string) => readJson<Record<string, FileID>>(FILE_IDS)?.[path]
export const noteFileID = (path: string, fileID: FileID) =>
  writeJson(FILE_IDS, { ...readJson(FILE_IDS), [path]: fileID })

/** The booth's own copies of files that it has uploaded, by the event's token and the file's id. */
const ownFiles = new Map<string, string>()
const nameOwn = ({ eventToken }: Pick<BackendAccess, 'eventToken'>, fileID: FileID) => `${eventToken} ${fileID}`

/** From now on this file is copied where the booth needs it, and never loaded. */
export function keepOwnFile(event: BackendAccess, fileID: FileID | undefined, path: string) {
  if (!fileID) return
  ownFiles.set(nameOwn(event, fileID), path)
  noteFileID(path, fileID)
}

/** Files on their way to the backend, by name. Only its answer tells their ids. */
const leaving = new Map<string, Promise<unknown>>()

/** The live channel may tell of files before the answer does. They are not loaded before it has come. */
export async function whileLeaving<Answer>(names: readonly string[], upload: Promise<Answer>) {
  for (const name of names) leaving.set(name, upload)
  try {
    return await upload
  } finally {
    for (const name of names) leaving.delete(name)
  }
}

async function copyOwnFile(downloads: Downloads, fileID: FileID, path: string) {
  for (const [name, upload] of leaving) if (encodeFileName(path).includes(name)) await upload
  const own = ownFiles.get(nameOwn(downloads, fileID))
  return !!own && (await copy(own, path)).ok
}

/** Loads one of the event's files. Only 200 means that it is there; 404 stands for a download that broke off, too. */
export async function downloadAsset(downloads: Downloads, fileID: FileID, path: string) {
  const status = await downloads.takeTurn(async () => {
    if (await copyOwnFile(downloads, fileID, path)) return 200
    if (downloads.isSilent) return 404
    const headers = { ...bearer(downloads.eventToken), responseType: 'blob' }
    const address = backendAddress(downloads.env, 'assets', fileID)
    const answer = await download(address, path, undefined, headers)
    downloads.note(answer)
    return answer.status || 404
  })
  if (status === 200) {
    noteFileID(path, fileID)
    noteReplaced(path)
  }
  return status
}

/**
 * What one of the event's files is called on this device. A disk takes 255 bytes, and the booth puts more before a name: one
 * that is longer than so many bytes loses its middle.
 */
export function nameOnDevice(filename = '', longest = 190) {
  const letters = safeName(getNameFromPath(filename)).match(/%[\dA-F]{2}|./gsu) ?? []
  while (new TextEncoder().encode(letters.join('')).length > longest) letters.splice(letters.length / 2, 1)
  return letters.join('')
}
