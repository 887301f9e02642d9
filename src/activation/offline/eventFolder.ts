// An event's archive becomes a folder beside that of the event in use, which stays whole until its successor is stored.
import { debugLog } from '../../core/log/debugLog.ts'
import { readPreferences } from '../../core/preferences.ts'
import { unzip } from '../../platform/archives.ts'
import { externalCache, externalFiles, list, move, read, remove } from '../../platform/files.ts'

/** Where a download goes. It is gone once it was unpacked, or could not be. */
export const archive = `${externalCache}/event.zip`

const unpacked = `${externalCache}/event`

export async function unZipEvent() {
  await remove(unpacked)
  const done = await unzip(archive, unpacked)
  debugLog(done.ok ? `Unzip completed at ${unpacked}` : `Unzip fail: ${done.reason}`)
  const removed = await remove(archive)
  debugLog(removed.ok ? 'Remove zip completed' : `Fail removing zip: ${removed.reason}`)
  return done.ok && removed.ok
}

/** The event's folder, and the text that describes it. The folder keeps only the files that the event names. */
export async function takeDescription() {
  const note = (path: string) => (reason: string) => debugLog(`Error reading ${path}. Error: ${reason}`)
  const folders = (await list(unpacked, note(unpacked)))?.filter(({ isFolder }) => isFolder) ?? []
  // Some programs put folders of their own into an archive.
  const folder = folders.findLast(({ name }) => name.includes('event')) ?? folders[0]
  if (!folder) return undefined

  const file = `${folder.name.charAt(0).toUpperCase()}${folder.name.slice(1)}.json`
  const path = `${folder.path}/${file}`
  const text = await read(path, note(file))
  if (text === undefined) return undefined
  debugLog(`Read successfully: ${file}`)
  const removed = await remove(path)
  debugLog(removed.ok ? `Removed file: ${path}` : `Error Removing file ${path}. Error: ${removed.reason}`)
  return { folder, text }
}

/** Puts an unpacked folder below event/, under a name that no event in use has, and answers that name. */
export async function keepFolder({ name, path }: { name: string; path: string }) {
  const folderName = name === readPreferences().folderName ? `${name}_` : name
  const target = `${externalFiles}/event/${folderName}`
  await remove(target)
  return (await move(path, target)).ok ? folderName : undefined
}

/** Removes what the event in use doesn't need: its predecessor, or a successor that didn't come that far. */
export async function tidyFolders() {
  const { folderName } = readPreferences()
  const found = await Promise.all([`${externalFiles}/event`, `${externalFiles}/config`].map((folder) => list(folder)))
  const others = found.flatMap((entries = []) => entries.filter(({ name }) => name !== folderName))
  await Promise.all([unpacked, ...others.map(({ path }) => path)].map(remove))
}
