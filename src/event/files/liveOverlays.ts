// Templates that the event's owner adds or deletes while the event runs, and those that an operator removes here.
import { isSameEvent } from '../../core/internet/backend.ts'
import { deleteFile } from '../../core/log/debugLog.ts'
import { getEventFileURL, isInEventFolder } from '../../core/media/templates.ts'
import { type Preferences, readPreferences, updatePreferences } from '../../core/preferences.ts'
import type { TemplateDesign } from '../../core/records.ts'
import { allSessionTypes, sessionTypes } from '../../core/sessionTypes.ts'
import { safeName } from '../../core/values/texts.ts'
import { externalFiles } from '../../platform/files.ts'
import { whenNoGuest } from '../../shell/guests.ts'
import { listPreviews } from './customOverlays.ts'
import { startDownloads } from './downloads.ts'
import { addTemplate, designFields, downloadTemplate, findDesign, listTemplates } from './overlays.ts'
import { deleteTemplate } from './removedTemplates.ts'

type Id = number | string
type File = { id?: Id; filename?: string }

export type OverlayTemplateMessage = {
  id: Id
  template_type: string
  deleted?: unknown
  overlay_file?: File
  background_file?: File
  preview_file?: File
  preview_file_captions?: File
  position_data?: string
  is4k?: unknown
}

type Design = NonNullable<ReturnType<typeof findDesign>>

const folder = `${externalFiles}/overlays/`

/** Templates whose files are on their way, by how the names of these begin. Whoever deletes one takes it out. */
const arriving = new Set<string>()

/** Takes a template into the stored record, or out of it. Nobody waits for the files of a new one. */
export function updateOverlays(message?: OverlayTemplateMessage | readonly OverlayTemplateMessage[]) {
  const [template] = [message ?? []].flat()
  const design = template && findDesign(template.template_type)
  if (!design || !readPreferences().eventID) return
  const prefix = `${folder}${safeName(template.id)}_${design.type}`
  if (template.deleted) {
    arriving.delete(prefix)
    removeOverlay(template.id, design)
  } else if (!arriving.has(prefix) && (findPosition(template.id, design) < 0 || lacksPictures(template, design))) {
    arriving.add(prefix)
    addOverlay(template, design, prefix)
  }
}

/** Does the same for all that was added and deleted while this booth could hear nothing of it. */
export async function readMissedOverlays() {
  const event = readPreferences()
  const list = await listTemplates(startDownloads(event), event.eventID ?? '')
  if (!list || !isSameEvent(event, readPreferences())) return
  const listed = list.flatMap(({ session, overlays }) =>
    overlays.flatMap(({ id, overlay, background, preview, preview_captions, ...template }) => ({
      ...template,
      id: id ?? '',
      template_type: session,
      overlay_file: overlay,
      background_file: background,
      preview_file: preview,
      preview_file_captions: preview_captions,
    })),
  )
  const ids = new Set(listed.map(({ id }) => String(id)))
  for (const type of allSessionTypes) {
    const { word, templates } = sessionTypes[type]
    const known = templates ? event[templates.design].templateID : []
    for (const id of known) if (!ids.has(String(id))) updateOverlays({ id, template_type: word ?? '', deleted: true })
  }
  // One that was here before has been removed since, when it isn't here any more.
  const before = new Set(designFields.flatMap((field) => event[field].templateID).map(String))
  const isHere = (id: Id) => designFields.some((field) => findPosition(id, { field }) >= 0)
  for (const template of listed)
    if (template.id && (isHere(template.id) || !before.has(String(template.id)))) updateOverlays(template)
}

/**
 * Removes templates of the event, which are named by their previews, here and at the backend: those of one session type, or
 * of all. Settles when their files are gone. Nobody waits for the backend.
 */
export async function removeTemplates(previews: readonly string[], type?: string) {
  const fields = type ? [findDesign(type)?.field ?? []].flat() : designFields
  const files = previews.flatMap((preview) => {
    const lists = fields.flatMap((field) => {
      const position = findPreview(preview, field)
      if (position < 0) return []
      const id = readPreferences()[field].templateID[position]
      if (id) {
        // What it has lacked may be on its way.
        for (const prefix of arriving) if (prefix.startsWith(`${folder}${safeName(id)}_`)) arriving.delete(prefix)
        deleteTemplate(id)
      }
      return takeOut(field, position)
    })
    return [preview, ...lists]
  })
  await deleteUnused(files)
}

function findPreview(preview: string, field: Design['field']) {
  const now = readPreferences()
  const { overlays, previews } = now[field]
  const [first = ''] = overlays
  // The frame of an archive has no other preview.
  const isArchived = isInEventFolder(now, first) && getEventFileURL(now, first) === `file://${preview}`
  return isArchived ? 0 : previews.lastIndexOf(preview)
}

/** Of a template in the stored record; -1 when it isn't there. */
const findPosition = (id: Id, { field }: Pick<Design, 'field'>) =>
  readPreferences()[field].templateID.findLastIndex((known) => String(known) === String(id))

/** The pictures of a template that are still to be had: all of a new one, and of one that is here what it lacks. */
function findLacking(template: OverlayTemplateMessage, design: Design) {
  const { overlays, backgroundURL, previews, previewCaptions } = readPreferences()[design.field]
  const position = findPosition(template.id, design)
  const find = (file?: File, list?: unknown) =>
    file?.id && file.filename && (position < 0 || (Array.isArray(list) && list[position] === '')) ? file : undefined
  return {
    overlay: find(template.overlay_file, overlays),
    background: find(template.background_file, backgroundURL),
    preview: find(template.preview_file, previews),
    preview_captions: find(template.preview_file_captions, previewCaptions),
  }
}

const lacksPictures = (template: OverlayTemplateMessage, design: Design) =>
  Object.values(findLacking(template, design)).some(Boolean)

async function addOverlay(message: OverlayTemplateMessage, design: Design, prefix: string) {
  const event = readPreferences()
  const template = { ...message, ...findLacking(message, design) }
  const layoutName = `${safeName(event.eventID ?? '')}.json`
  const loaded = await downloadTemplate(startDownloads(event), template, design.type, { prefix, layoutName })
  const isWanted = arriving.delete(prefix)
  if (!loaded) return
  const now = readPreferences()
  const position = findPosition(message.id, design)
  // Meanwhile the operator may have loaded another event, or the same one with this template.
  if (isWanted && String(now.eventID) === String(event.eventID)) {
    const next = addTemplate(now[design.field], loaded, design.ofPhotos)
    updatePreferences({ [design.field]: position < 0 ? next : mergeLast(next, position) })
  }
  deleteUnused(Object.values(loaded.template))
}

/** Gives an earlier template what it lacks of the last one, which goes. */
const mergeLast = (design: TemplateDesign, position: number) =>
  Object.fromEntries(
    Object.entries(design).map(([name, list]) => [
      name,
      Array.isArray(list) ? list.with(position, list[position] || list.at(-1)).slice(0, -1) : list,
    ]),
  )

/** Guests who have chosen it still get their picture in its frame. */
function removeOverlay(id: Id, design: Design) {
  const position = findPosition(id, design)
  if (position < 0) return
  const files = takeOut(design.field, position)
  whenNoGuest(() => deleteUnused(files))
}

/** Takes a template out of the stored record, and answers what its lists held of it. What an archive has as a text stays. */
function takeOut(field: Design['field'], position: number): unknown[] {
  const entries = Object.entries(readPreferences()[field])
  const lists = entries.filter(([, list]) => Array.isArray(list) && position in list)
  const rest = lists.map(([name, list]) => [name, list.toSpliced(position, 1)])
  const texts = entries.filter(([, list]) => typeof list === 'string')
  updatePreferences({
    [field]: { overlays: [], previews: [], templateID: [], ...Object.fromEntries([...texts, ...rest]) },
  })
  return lists.map(([, list]) => list[position])
}

/** Deletes the previews that neither a template of this record nor one of the stored record names any more. */
export async function cleanupLocalOverlayFiles(preferences: Readonly<Preferences>) {
  const previews = await listPreviews().catch(() => [])
  deleteUnused(
    previews.map(({ path }) => path),
    preferences,
  )
}

/** Deletes those of the values that are files of templates, unless a record still names them, or will do so soon. */
async function deleteUnused(values: readonly unknown[], ...records: Readonly<Preferences>[]) {
  const designs = [readPreferences(), ...records].flatMap((record) => designFields.map((field) => record[field]))
  const used = new Set(designs.flatMap((design) => Object.values(design).flat()))
  const isArriving = (path: string) => [...arriving].some((prefix) => path.startsWith(prefix))
  const isUnused = (value: unknown) =>
    typeof value === 'string' && value.startsWith(folder) && !used.has(value) && !isArriving(value)
  await Promise.all([...new Set(values.filter(isUnused))].map((path) => deleteFile(String(path))))
}
