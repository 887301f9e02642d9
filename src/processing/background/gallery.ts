// The gallery of ready-made backgrounds. It comes as one archive, and counts as present once that has been unpacked and
// removed.
import { emit } from '../../core/events.ts'
import { joinable } from '../../core/joinable.ts'
import { debugLog, deleteFile } from '../../core/log/debugLog.ts'
import { unzip } from '../../platform/archives.ts'
import { config } from '../../platform/config.ts'
import { download, exists, externalFiles, type FileEntry, list } from '../../platform/files.ts'

const folder = `${externalFiles}/background-gallery`
const archive = `${folder}/temp.zip`

/** Fetches and unpacks the gallery. Answers whether it is there; `downloadFilesProgress` tells others. */
export const downloadFiles = joinable(async () => {
  const isThere = (await fetchArchive()) && (await unzipFiles())
  emit('downloadFilesProgress', isThere ? 100 : null)
  return isThere
})

async function fetchArchive() {
  let last = ''
  const tell = (percent: number) => {
    // Whoever reads 100, also as text, takes the pictures for there.
    const next = String(Math.min(Math.round(percent), 99))
    if (next !== last) emit('downloadFilesProgress', next)
    last = next
  }
  tell(0)
  const { ok, reason } = await download(`${config.ASSETS_URL}/assets_eu/bggallery.zip`, archive, (done, total) => {
    if (total) tell((100 * done) / total)
  })
  debugLog(
    ok
      ? 'Background gallery - Download zip success, moving onto unzipping'
      : `Background gallery - Download zip failed: ${reason}`,
  )
  return ok
}

/** Unpacks the archive that lies in the gallery's folder. One that can't be unpacked stays, and nothing of it arrives. */
export async function unzipFiles() {
  const unpacked = await unzip(archive, folder)
  if (!unpacked.ok) {
    debugLog(`Background gallery - Unzip fail: ${unpacked.reason}`)
    return false
  }
  await deleteFile(archive)
  debugLog(`Background gallery - Unzip completed at ${folder}`)
  // Archives made on a Mac bring it along.
  if (await exists(`${folder}/__MACOSX`)) await deleteFile(`${folder}/__MACOSX`)
  return true
}

/** Whether the gallery is there. Pictures of the operator's own only count when asked for. */
export async function checkIfAssetsExist(includeCustom = false) {
  if (await exists(archive)) return false
  const files = (await list(folder)) ?? []
  return files.some(({ name }) => includeCustom || !name.includes('custom'))
}

export async function getFiles(): Promise<FileEntry[]> {
  const onFailure = (reason: string) => debugLog(`Background gallery - Reading files error: ${reason}`)
  return (await list(folder, onFailure)) ?? []
}
