// The ready-made themes for guest screens. They come as one archive, which is fetched anew whenever it is asked for.
import { now } from '../../core/clock.ts'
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

/** From a try in vain to the next one. */
const PAUSE = 5 * 60_000

let failedAt: number | undefined

/**
 * Fetches the themes unless there are some. Answers true when they are new. Guests wait for them once, and again when there
 * is a new network: the internet may also come back behind the old one, so there are more tries, which nobody sees.
 */
export async function fetchMissingThemes(onStart: () => void) {
  if ((await getAllThemes()).length) return false
  if (failedAt === undefined) onStart()
  else if (now() - failedAt < PAUSE) return false
  if (await unzipThemes()) return true
  if (failedAt === undefined) {
    const stop = onNetwork(() => {
      failedAt = undefined
      stop()
    })
  }
  failedAt = now()
  return false
}

export async function getAllThemes(): Promise<ThemePackEntry[]> {
  const entries = (await list(themesFolder)) ?? []
  return entries.filter(({ name }) => !notListed.includes(name)).map(({ name }) => ({ title: name }))
}
