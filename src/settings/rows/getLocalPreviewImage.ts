import { readPreferences } from '../../core/preferences.ts'

/** The order decides which picture a file id stands for when several designs hold it. */
const designs = [
  'photoTemplateDesign',
  'photoAITemplateDesign',
  'videoTemplateDesign',
  'boomerangTemplateDesign',
  'slomoTemplateDesign',
  'photoBurstVideoTemplateDesign',
  'photoBurstPhotoTemplateDesign',
] as const

/** The path of the downloaded preview picture of the template whose preview has this file id. */
export function getLocalPreviewImage(fileId: string): string | null {
  const preferences = readPreferences()
  const ids: unknown[] = []
  const paths: string[] = []
  for (const name of designs) {
    const { previewFileIDs, previews } = preferences?.[name] ?? {}
    if (!Array.isArray(previewFileIDs) || !Array.isArray(previews)) continue
    ids.push(...previewFileIDs)
    paths.push(...previews)
  }
  if (ids.length !== paths.length) return null
  return paths[ids.findIndex((id) => String(id) === fileId)] ?? null
}
