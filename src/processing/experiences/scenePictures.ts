import { scenes } from '../../booth/experience/paths.ts'
import { isImage } from '../../core/media/fileTypes.ts'
import type { ExperienceSessionData } from '../../core/records.ts'
import { pickOne } from '../../core/values/random.ts'
import { type FileEntry, list } from '../../platform/files.ts'

/** What an unpacked archive has brought along begins with a dot. */
const isShown = ({ name }: FileEntry) => !name.startsWith('.')

/** It stands behind the guests' choice. */
const isScene = (entry: FileEntry) => isShown(entry) && isImage(entry.name) && entry.name !== 'choices_background.png'

/** The paths of an experience's scenes, or of those for one choice. Nothing when the folder can't be read. */
export const listScenes = async (key: string, choice?: string) =>
  (await list(scenes(key, choice)))?.filter(isScene).map(({ path }) => path)

/** One of the choices, for guests who leave it to the booth. */
const drawChoice = async (key: string) =>
  pickOne(((await list(scenes(key))) ?? []).filter((entry) => entry.isFolder && isShown(entry)))?.name

/** The scenes for what the guests have chosen. */
export async function listChosenScenes({ key, showChoice, sessionChoiceVal }: ExperienceSessionData) {
  const choice = showChoice ? sessionChoiceVal || (await drawChoice(key)) : undefined
  return (await listScenes(key, choice)) ?? []
}
