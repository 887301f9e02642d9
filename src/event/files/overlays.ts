// The event's templates: each has up to four pictures, and a layout that tells where the photos go.
import { callBackend } from '../../core/internet/backend.ts'
import { type Preferences, readPreferences } from '../../core/preferences.ts'
import type { TemplateDesign } from '../../core/records.ts'
import { allSessionTypes, findTypeByWord, sessionTypes } from '../../core/sessionTypes.ts'
import { isSameId, safeName } from '../../core/values/texts.ts'
import { exists, externalFiles, write } from '../../platform/files.ts'
import { type Downloads, downloadAsset, findFileID, nameOnDevice } from './downloads.ts'
import { deleteRemoved, readRemoved } from './removedTemplates.ts'

type Id = number | string
type BackendFile = { id?: Id; filename?: string }

type BackendTemplate = {
  id?: Id
  overlay?: BackendFile
  background?: BackendFile
  preview?: BackendFile
  preview_captions?: BackendFile
  /** JSON. */
  position_data?: string
  is4k?: unknown
}

export type EventOverlayList = { overlays?: { session: string; overlays: BackendTemplate[] }[] }

/** A template on this device. What could not be loaded is missing. */
export type DownloadedTemplate = {
  sessionType: string
  template: {
    overlayURL: string | null
    overlayFileID?: Id
    backgroundURL?: string
    previewURL?: string
    previewFileID?: Id
    previewCaptionsURL?: string
    positioning?: string
  }
  is4k: unknown
  templateID?: Id
}

/** The event's templates as the backend lists them, without those removed here. Undefined when it has no list. */
export async function listTemplates(downloads: Downloads, eventID: Id) {
  const event = { ...downloads, eventID }
  if (!(await deleteRemoved(event))) {
    downloads.note({ status: 0, silent: true })
    return undefined
  }
  const answer = await callBackend(downloads, ['events', eventID, 'overlays'], { query: { json: 1 } })
  downloads.note(answer)
  const removed = new Set(readRemoved(event).map(String))
  const list = answer.ok ? answer.json<EventOverlayList>()?.overlays : undefined
  return list?.map(({ session, overlays }) => ({
    session,
    overlays: overlays.filter(({ id }) => !removed.has(String(id))),
  }))
}

/** Loads all templates of an event. Undefined when the backend has no list of them, or a layout could not be kept. */
export async function downloadOverlays(downloads: Downloads, eventID: Id) {
  const list = await listTemplates(downloads, eventID)
  if (!list) return undefined

  const templates = list.flatMap(({ session, overlays }, group) => {
    const sessionType = findTypeByWord(session) ?? session
    return overlays.map((template, position) =>
      downloadTemplate(downloads, template, sessionType, {
        prefix: `${externalFiles}/overlays/${group}_${position}_${safeName(sessionType)}`,
        layoutName: `${safeName(eventID)}.json`,
      }),
    )
  })
  const loaded = await Promise.all(templates)
  return loaded.every((template) => template !== undefined) ? loaded : undefined
}

/** Undefined when the layout could not be kept. The files' names begin with the prefix. */
export async function downloadTemplate(
  downloads: Downloads,
  { id, overlay, background, preview, preview_captions, position_data, is4k }: BackendTemplate,
  sessionType: string,
  { prefix, layoutName }: { prefix: string; layoutName: string },
): Promise<DownloadedTemplate | undefined> {
  const load = async (kind: string, file?: BackendFile) => {
    if (!file?.id) return undefined
    const path = `${prefix}_${kind}_${nameOnDevice(file.filename)}`
    if ((await downloadAsset(downloads, file.id, path)) === 200) return path
    // When the event is loaded again, the file from before will do. Another template's may have its name by now.
    return isSameId(findFileID(path), file.id) && (await exists(path)) ? path : undefined
  }
  const keepLayout = async () => {
    if (!position_data) return undefined
    const path = `${prefix}_positioning_${layoutName}`
    return (await write(path, position_data)).ok ? path : null
  }
  const [overlayURL, backgroundURL, previewURL, previewCaptionsURL, positioning] = await Promise.all([
    load('overlay', overlay),
    load('background', background),
    load('preview', preview),
    load('captions', preview_captions),
    keepLayout(),
  ])
  if (positioning === null) return undefined
  return {
    sessionType,
    template: {
      overlayURL: overlayURL ?? null,
      overlayFileID: overlayURL && overlay?.id,
      backgroundURL,
      previewURL,
      previewFileID: previewURL && preview?.id,
      previewCaptionsURL,
      positioning,
    },
    is4k,
    templateID: id,
  }
}

/** The fields of all session types that have templates. */
export const designFields = allSessionTypes.flatMap((type) => sessionTypes[type].templates?.design ?? [])

/** Where the templates of a session type are kept; undefined for one that has none. */
export function findDesign(session: string) {
  const type = findTypeByWord(session)
  const field = type && sessionTypes[type].templates?.design
  return field && { type, field, ofPhotos: !sessionTypes[type].isVideo }
}

/** The preferences with the event's templates, whose files are on the device then. */
export async function getOverlays(preferences: Preferences, eventID: Id, downloads: Downloads): Promise<Preferences> {
  const next = { ...preferences }
  const templates = await downloadOverlays(downloads, eventID)
  const now = readPreferences()
  // An event that is loaded again on a bad line keeps those it had.
  if (!templates && String(now.eventID) === String(preferences.eventID))
    for (const field of designFields) next[field] = now[field]
  for (const template of templates ?? []) {
    const design = findDesign(template.sessionType)
    if (design) next[design.field] = addTemplate(next[design.field], template, design.ofPhotos)
  }
  return next
}

/** The lists of a design stay side by side: a file that is missing leaves an empty text, also where a list was missing. */
export function addTemplate(
  design: TemplateDesign,
  { template, templateID, is4k }: DownloadedTemplate,
  ofPhotos: boolean,
): TemplateDesign {
  const { overlays, overlayFileIDs, previews, previewFileIDs, previewCaptions, positioning, backgroundURL } = design
  /** An event of the older backend has some of the lists only, and one name in place of others. */
  const add = <Value extends Id>(list: readonly Value[] | Value | undefined, value: Value | null = null) => {
    const before = [list ?? []].flat() as Value[]
    return [...overlays.map((_, position) => before[position] ?? ''), value ?? ''] as Value[]
  }
  const next: TemplateDesign = {
    ...design,
    overlays: [...overlays, template.overlayURL ?? ''],
    overlayFileIDs: add(overlayFileIDs, template.overlayFileID),
    previews: add(previews, template.previewURL),
    previewFileIDs: add(previewFileIDs, template.previewFileID),
    previewCaptions: add(previewCaptions, template.previewCaptionsURL),
    positioning: add(positioning, template.positioning),
    templateID: add(design.templateID, templateID),
  }
  if (ofPhotos) next.backgroundURL = add(backgroundURL, template.backgroundURL)
  else next.is4k = [...overlays.map((_, position) => !!design.is4k?.[position]), !!is4k]
  return next
}
