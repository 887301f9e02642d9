import { readPreferences } from '../../core/preferences.ts'
import { sessionTypes } from '../../core/sessionTypes.ts'

/** The path of the downloaded preview picture of the template whose preview has this file id. */
export function getLocalPreviewImage(fileId: string): string | null {
  const preferences = readPreferences()
  const ids: unknown[] = []
  const paths: string[] = []
  for (const { templates } of Object.values(sessionTypes)) {
    const { previewFileIDs, previews } = (templates && preferences[templates.design]) ?? {}
    if (!Array.isArray(previewFileIDs) || !Array.isArray(previews)) continue
    ids.push(...previewFileIDs)
    paths.push(...previews)
  }
  if (ids.length !== paths.length) return null
  return paths[ids.findIndex((id) => String(id) === fileId)] ?? null
}
