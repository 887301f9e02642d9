// The experiences. They are downloaded as one archive, and each is a folder.
import { fetchPack, isUnpacked, listPack, type Pack, unzipPack } from '../../core/internet/packs.ts'
import { joinable } from '../../core/joinable.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { readPreferences } from '../../core/preferences.ts'
import type { ExperienceItem } from '../../core/records.ts'
import { capitalize, safeName, toCamel } from '../../core/values/texts.ts'
import { canStart, readExperience } from './detail/info.ts'
import { experienceFolder } from './paths.ts'

const pack: Pack = {
  title: 'Mirror Booth - experiencebooth',
  folder: experienceFolder,
  archive: 'temp-exp-booth-files.zip',
  address: 'assets_us/experiencebooth.zip',
}

export const unzipExperienceBoothFiles = () => unzipPack(pack)

const load = joinable(async () => {
  const { ok, reason } = await fetchPack(pack)
  if (!ok) debugLog(`${pack.title} - Download fail: ${reason}`)
  // One that an interrupted run has left is unpacked even without a new one.
  if (!ok && (await isUnpacked(pack))) return false
  const unpacked = await unzipExperienceBoothFiles()
  debugLog(`${pack.title} - Copy success`)
  return unpacked
})

let loading = Promise.resolve(true)

/** Loads the newest experiences over those that are there. Whoever asks meanwhile gets the same answer. */
export function downloadExperienceBoothFiles() {
  loading = load()
  return loading
}

/** A download doesn't count: until it is whole, the older experiences are complete. */
export const checkIfExperienceBoothFilesAssetsExist = async () =>
  (await isComplete()) && (await getExperiences()).length > 0

async function isComplete() {
  if (await isUnpacked(pack)) return true
  // An archive that has just arrived is about to be unpacked.
  await loading
  return isUnpacked(pack)
}

/** A tile for each experience that guests can start. */
export async function getExperiences(): Promise<ExperienceItem[]> {
  const folders = await listPack({ ...pack, folder: `${pack.folder}/experiences` })
  const items = folders
    .filter(({ name }) => !name.startsWith('_'))
    .map(({ name, path }) => ({
      ...describe(name, path),
      experienceImage: `${path}/lottie.json`,
      thumbNail: `file://${path}/preview.png`,
    }))
  const starts = await Promise.all(
    items.map(async ({ info }) => {
      const { record } = await readExperience(info)
      return !!record && canStart(record)
    }),
  )
  noteDamaged(items.filter((_, index) => !starts[index]))
  return items.filter((_, index) => starts[index])
}

let noted = ''

/** Guests' home asks for the experiences all evening, and each event's log says once which are damaged. */
function noteDamaged(items: readonly ExperienceItem[]) {
  const names = items.map(({ name }) => name).join(', ')
  const note = names && `${readPreferences().eventID} ${names}`
  if (note && note !== noted)
    debugLog(`${pack.title} - Not shown to guests, as their info.json is missing or damaged: ${names}`)
  noted = note
}

/** What experiences and games have in their folders alike. */
const describe = (name: string, folder: string) => ({
  name,
  key: getItemKey(name),
  backgroundImage: `file://${folder}/background.png`,
  titleImage: `file://${folder}/game_title.png`,
  info: `file://${folder}/info.json`,
})

/** A tile for a game of the mirror box. What the booth knows of it lies in the folder of its name. */
export function toGameItem({ name, path, thumb }: { name: string; path: string; thumb: string }): ExperienceItem {
  const title = getGameName(name)
  const folder = `${pack.folder}/games/${safeName(title)}`
  return {
    ...describe(title, folder),
    key: getItemKey(name),
    gameImage: `${folder}/lottie.json`,
    gamePath: path,
    thumbNail: thumb,
  }
}

/** Only the first blank counts: operators' choices are stored so. */
export const getItemKey = (name: string) => name.toLowerCase().replace(' ', '_')

/** "hat-tower" is "Hat Tower". */
export const getGameName = (name: string) => toCamel(capitalize(name), true)
