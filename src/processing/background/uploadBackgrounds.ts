import { getNameFromPath } from '../../core/fileTypes.ts'
import { parseList } from '../../core/json.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { encodeFileName } from '../../core/texts.ts'
import { type UploadedFileEntry, type UploadResult, uploadAssets } from '../../event/sync/fileSettings.ts'
import type { PickedFile } from '../../platform/filePicker.ts'
import { isStored, placeFiles } from '../../settings/files/changeFiles.ts'
import { getOwnBackgrounds } from './backgroundFiles.ts'

/** Adds pictures to the operator's own backgrounds. */
export async function uploadBackgrounds(picked: readonly PickedFile[]) {
  const assets = await placeFiles(
    picked.map(({ uri, name }) => ({
      key: 'bg_background_files_user',
      target: (name) => `resources/custom-${name}`,
      file: { uri, name: encodeFileName(name) },
    })),
  )
  const before = readPreferences()
  const result = await uploadAssets(assets, { skipEventDataUpdate: true })
  if (isStored(result)) {
    const ids = readIds(result)
    updatePreferences((now) => {
      if (now.eventID !== before.eventID) return {}
      // Without a backend the field holds a bare path now, and the earlier ones would be gone.
      const { filename, id } = getOwnBackgrounds(typeof now.bgBackgroundFilesUser === 'string' ? before : now)
      const added = assets.map(({ val }) => val).filter((path) => !filename.includes(path))
      const names = added.map(getNameFromPath)
      return {
        bgBackgroundFilesUser: {
          filename: [...filename, ...added],
          id: [...id, ...names.map((name) => ids.get(name) ?? name)],
        },
      }
    })
  }
  return result
}

/** The backend answers with all files of the setting. */
function readIds(result: UploadResult) {
  const [answer] = result.ok ? result.results : []
  const files = answer?.error === false ? parseList<UploadedFileEntry>(answer.data.data?.[0]?.value) : []
  return new Map(files.map(({ filename, id }) => [filename, id]))
}
