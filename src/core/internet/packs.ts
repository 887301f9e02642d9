// Packs of files that booths download: one archive each, which is unpacked in the pack's own folder.
import { unzip } from '../../platform/archives.ts'
import { config } from '../../platform/config.ts'
import { download, exists, type FileEntry, list, type OnProgress } from '../../platform/files.ts'
import { debugLog, deleteFile } from '../log/debugLog.ts'

/** Where a pack's files lie. `title` begins its lines in the log. */
export type PackFolder = {
  title: string
  folder: string
  /** What the archive is called there. */
  archive?: string
}

export type Pack = PackFolder & { address: string }

/** Where the archive lies until it has been unpacked. */
export const archiveOf = ({ folder, archive = 'temp.zip' }: PackFolder) => `${folder}/${archive}`

/** An archive that still lies there has not been unpacked. */
export const isUnpacked = async (pack: PackFolder) => !(await exists(archiveOf(pack)))

/** Whoever asks for it tells the log of a failure. */
export async function fetchPack(pack: Pack, onProgress?: OnProgress) {
  const loaded = await download(`${config.ASSETS_URL}/${pack.address}`, archiveOf(pack), onProgress)
  if (loaded.ok) debugLog(`${pack.title} - Download zip success, moving onto unzipping`)
  return loaded
}

/** An archive that can't be unpacked stays, and nothing of it arrives. */
export async function unzipPack(pack: PackFolder) {
  const { title, folder } = pack
  const unpacked = await unzip(archiveOf(pack), folder)
  if (!unpacked.ok) {
    debugLog(`${title} - Unzip fail: ${unpacked.reason}`)
    return false
  }
  await deleteFile(archiveOf(pack))
  debugLog(`${title} - Unzip completed at ${folder}`)
  // Archives made on a Mac bring it along.
  if (await exists(`${folder}/__MACOSX`)) await deleteFile(`${folder}/__MACOSX`)
  return true
}

/** What lies in the pack's folder. */
export async function listPack({ title, folder }: PackFolder): Promise<FileEntry[]> {
  const files = await list(folder, (reason) => debugLog(`${title} - Reading files error: ${reason}`))
  return files?.filter(({ name }) => name !== '.DS_Store') ?? []
}
