// The ready-made themes for guest screens. They come as one archive, which is fetched anew whenever it is asked for.
import { joinable } from '../../core/joinable.ts'
import { deleteFile } from '../../core/log/debugLog.ts'
import { unzip } from '../../platform/archives.ts'
import { config } from '../../platform/config.ts'
import { download, externalFiles, list } from '../../platform/files.ts'
import { onNetwork } from '../../platform/internet/network.ts'
import { themesFolder } from './paths.ts'

/** A theme on this device, by the name of its folder. */
export type ThemePackEntry = { title: string }

const archive = `${externalFiles}/temp-themes.zip`
const notListed = ['.DS_Store', 'themes.zip', 'Wedding 1']

/** Fetches and unpacks all themes. Answers false when the ones that were there before are still the latest. */
export const unzipThemes = joinable(async () => {
  const downloaded = await download(`${config.ASSETS_URL}/assets_us/themes.zip`, archive)
  // An archive that was left by an interrupted run is unpacked even without a new one.
  const unpacked = await unzip(archive, themesFolder)
  if (unpacked.ok) await deleteFile(archive)
  return downloaded.ok && unpacked.ok
})

let hasFailed = false

/** Fetches the themes unless there are some. Answers true when they are new. After a failure it waits for a network. */
export async function fetchMissingThemes(onStart: () => void) {
  if (hasFailed || (await getAllThemes()).length) return false
  onStart()
  if (await unzipThemes()) return true
  hasFailed = true
  const stop = onNetwork(() => {
    hasFailed = false
    stop()
  })
  return false
}

export async function getAllThemes(): Promise<ThemePackEntry[]> {
  const entries = (await list(themesFolder)) ?? []
  return entries.filter(({ name }) => !notListed.includes(name)).map(({ name }) => ({ title: name }))
}
