// The gallery of ready-made backgrounds. It comes as one archive, and counts as present once that has been unpacked and
// removed.
import { emit } from '../../core/events.ts'
import { archiveOf, fetchPack, listPack, unzipPack } from '../../core/internet/packs.ts'
import { joinable } from '../../core/joinable.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { exists, externalFiles } from '../../platform/files.ts'

const gallery = {
  title: 'Background gallery',
  address: 'assets_eu/bggallery.zip',
  folder: `${externalFiles}/background-gallery`,
}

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
  const { ok, reason } = await fetchPack(gallery, (done, total) => {
    if (total) tell((100 * done) / total)
  })
  if (!ok) debugLog(`Background gallery - Download zip failed: ${reason}`)
  return ok
}

/** Unpacks the archive that lies in the gallery's folder. */
export const unzipFiles = () => unzipPack(gallery)

/** Whether the gallery is there. Pictures of the operator's own only count when asked for. */
export async function checkIfAssetsExist(includeCustom = false) {
  if (await exists(archiveOf(gallery))) return false
  const files = await getFiles()
  return files.some(({ name }) => includeCustom || !name.includes('custom'))
}

export const getFiles = () => listPack(gallery)
