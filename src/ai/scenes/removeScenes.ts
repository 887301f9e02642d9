// What settings hold once some of the event's own scenes are gone.
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import type { Preferences } from '../../core/preferences.ts'
import type { AIScene } from '../../core/records.ts'
import { type Description, isAbout, readSceneSettings, sceneSources } from '../../event/aiScenes.ts'
import { nameOnDevice } from '../../event/files/downloads.ts'
import type { UploadedFileEntry } from '../../event/files/fileLists.ts'
import type { FileRemoval } from '../../event/uploads/fileSettings.ts'

/** All settings of scenes, also those that lose nothing. One that holds no list stays as it is. */
export function removeScenes(scenes: readonly AIScene[], preferences: Readonly<Preferences>): FileRemoval[] {
  const settings = readSceneSettings(preferences)
  const read = <Entry>(key?: string) => (settings.find((setting) => setting.key === key)?.data ?? []) as Entry[]

  // The same picture may be a scene of another category, too, which stays.
  const gone = sceneSources.flatMap(({ files, prompts, category }): unknown[] => {
    const names = scenes.filter((scene) => scene.category === category).map(({ preview }) => getNameFromPath(preview))
    const pictures = read<UploadedFileEntry>(files).filter(({ filename }) => names.includes(nameOnDevice(filename)))
    const isWritten = (entry: Description) => pictures.some(({ id }) => isAbout(entry, id))
    return [...pictures, ...read<Description>(prompts).filter(isWritten)]
  })
  return settings.flatMap(({ key, data }) =>
    data ? [{ key, val: JSON.stringify(data.filter((entry) => !gone.includes(entry))) }] : [],
  )
}
