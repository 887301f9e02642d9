// Songs for films, of which operators choose one. They outlive events: one download serves all.
import { fetchPack, listPack, unzipPack } from '../../core/internet/packs.ts'
import { joinable } from '../../core/joinable.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { isAudio } from '../../core/media/fileTypes.ts'
import { externalFiles } from '../../platform/files.ts'

const library = {
  title: 'Video Effect - Music',
  address: 'assets_us/Audio.zip',
  folder: `${externalFiles}/music`,
}

/** Fetches and unpacks the library. `getMusicFiles` tells what has come. */
export const downloadMusic = joinable(async () => {
  const { ok, reason } = await fetchPack(library)
  if (ok) await unzipPack(library)
  else debugLog(`Video Effect - Music - Download zip failed - ${reason}`)
})

export const getMusicFiles = async () => (await listPack(library)).filter(({ name }) => isAudio(name))
