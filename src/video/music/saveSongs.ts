import { MIME } from '../../core/enums.ts'
import { isSameEvent } from '../../core/internet/backend.ts'
import { readPreferences } from '../../core/preferences.ts'
import { sessionTypes } from '../../core/sessionTypes.ts'
import { pathOf } from '../../event/files/assets.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { UpdatingEventData } from '../../event/sync/UpdatingEventData.ts'
import { isStored, type UploadResult, uploadAssets } from '../../event/uploads/fileSettings.ts'
import { placeFiles } from '../../event/uploads/placeFiles.ts'
import { isOnlyHere } from '../../event/uploads/sendFiles.ts'
import { describeFiles, readFiles } from '../../event/uploads/uploadFiles.ts'
import type { SheetFile } from '../../ui/sheet/types.ts'
import type { FilmType } from '../effects/editor/filters.ts'

/** What songs are for, as the event's settings say it. */
export type SongKind = 'audio' | 'music_template' | 'jukebox'

/**
 * Stores what was chosen for a session type's films in place of the songs that they had, of which some may be chosen again.
 * They keep those until the new ones are stored. Answers nothing when there is nothing to do.
 */
export function saveSongs(type: FilmType, kind: SongKind, chosen: readonly SheetFile[], had: readonly string[]) {
  const event = readPreferences()
  const key = `${sessionTypes[type].word}_audio`
  const isNew = ({ uri = '' }: SheetFile) => !had.includes(uri) || isOnlyHere(event, uri)
  const added = chosen.filter(isNew)
  const kept = chosen.filter((file) => !isNew(file)).map(({ uri }) => uri)
  return added.length || kept.length < had.length ? save() : undefined

  async function save(): Promise<UploadResult | undefined> {
    const stored = readFiles(key)
    // One by one: a song may stand there twice, and lose only one of its places.
    const others = kept.flatMap((uri) => {
      const position = stored.findIndex((file) => uri === file.filename || uri === pathOf(key, file))
      return position < 0 ? [] : stored.splice(position, 1)
    })
    const result = added.length ? await upload() : undefined
    if (result?.ok === false || !isSameEvent(event, readPreferences())) return result

    // What the backend has refused is used here, and stands at the end of the setting.
    const isRefused = result && !isStored(result)
    const files = [...others, ...(isRefused ? readFiles(key).slice(-added.length) : (result?.added ?? []))]
    const changes = [
      { key, val: describeFiles(event, files), name: kind },
      { key: `${key}_type`, val: kind },
    ]
    await (isRefused ? UpdatingEventData.shared.updateEventData(changes) : dataUploader(changes))
    return result
  }

  async function upload() {
    // As the booth's copy of any song ends, which would be a second one otherwise.
    const target = (name: string) => `resources/${type}-${name.replace(/\.mp3$/i, '.mp3')}`
    const assets = await placeFiles(added.map((file) => ({ key, target, type: MIME.MP3, file })))
    return uploadAssets(
      assets.map((asset) => ({ ...asset, name: kind })),
      { onlySounds: true },
    )
  }
}
