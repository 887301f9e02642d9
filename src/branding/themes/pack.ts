// The ready-made themes for guest screens. They come as one archive, which is fetched anew whenever it is asked for.
import { deleteFile } from '../../core/debugLog.ts'
import { joinable } from '../../core/joinable.ts'
import { unzip } from '../../platform/archives.ts'
import { config } from '../../platform/config.ts'
import { download, externalFiles, list } from '../../platform/files.ts'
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

export async function getAllThemes(): Promise<ThemePackEntry[]> {
  const entries = (await list(themesFolder)) ?? []
  return entries.filter(({ name }) => !notListed.includes(name)).map(({ name }) => ({ title: name }))
}
