// Files on their way to the backend, and what its answers say of them.
import { date } from '../../core/clock.ts'
import { callBackend } from '../../core/internet/backend.ts'
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import type { Preferences } from '../../core/preferences.ts'
import { listNodes } from '../../core/tree/settingsTree.ts'
import { encodeFileName } from '../../core/values/texts.ts'
import { externalFiles } from '../../platform/files.ts'
import { type FormPart, type HttpRequest, UPLOAD_SILENCE } from '../../platform/internet/http.ts'
import { keepOwnFile, whileLeaving } from '../files/downloads.ts'
import { parseFileList, type UploadedFileEntry } from '../files/fileLists.ts'
import type { OverlayTemplateMessage } from '../files/liveOverlays.ts'
import { dropOwnWrites, sendOwnWrites } from '../sync/ownWrites.ts'
import type { PlacedFile, UploadAnswer } from './fileSettings.ts'

type Event = Readonly<Preferences>

/** Demo events and those of the older backend have none that takes changes. */
export const hasBackend = ({ eventToken, isDemoEvent }: Partial<Event>) => !!eventToken && !isDemoEvent

/** Whether the backend has yet to get a file of a setting. Only until then the setting names it by the booth's path. */
export const isOnlyHere = (event: Partial<Event>, file: string) =>
  hasBackend(event) &&
  file.includes(`${externalFiles}/`) &&
  listNodes(event.eventData ?? []).some(({ value }) => typeof value === 'string' && value.includes(file))

/** The new files, in their order, and all that their settings hold now, by their keys. */
export type Uploaded = { added: UploadedFileEntry[]; lists: Record<string, UploadedFileEntry[]> }

/** Sends files of settings. */
export function sendFiles(event: Event, files: readonly PlacedFile[]) {
  const parts = files.map(({ key, file }) => ({
    name: key,
    file: file.uri,
    fileName: encodeFileName(file.name),
    type: file.type,
  }))
  return send(event, ['events'], parts, (data) => {
    const uploaded = findUploaded(data, files)
    for (const [position, { val }] of files.entries()) keepOwnFile(event, uploaded?.added[position]?.id, val)
    if (uploaded) dropOwnWrites(Object.keys(uploaded.lists))
    return uploaded
  })
}

/** What the picture of an own template is called, whatever it was called where it was picked. */
export const nameTemplate = ({ eventID }: Event, key: string) => `${eventID}_${key}_${date().getTime()}.png`

/** Sends an own template, whose picture is its preview, too. The answer is what the live channel tells of it. */
export function sendTemplate(event: Event, { key, file, val, customData }: PlacedFile) {
  const picture = { file: file.uri, fileName: nameTemplate(event, key), type: file.type }
  const parts: FormPart[] = [
    { name: 'template_type', value: key },
    { name: 'overlay_file', ...picture },
    { name: 'preview_file', ...picture },
    { name: 'is4k', value: 'false' },
    { name: 'template_data', value: '{}' },
    ...(customData ? [{ name: 'position_data', value: JSON.stringify(customData) }] : []),
  ]
  return send(event, ['media', 'templates'], parts, (data) => {
    const [template] = [data as OverlayTemplateMessage | OverlayTemplateMessage[]].flat()
    if (!template?.id) return undefined
    for (const { id } of [template.overlay_file ?? {}, template.preview_file ?? {}]) keepOwnFile(event, id, val)
    return template
  })
}

/** An answer counts only when it tells what it should: a login page of the network says 200, too. */
async function send<Found>(
  event: Event,
  path: string[],
  parts: FormPart[],
  find: (data: unknown) => Found | undefined,
) {
  // One of them may set the list that the files are to join. Operators wait for a silent backend only once.
  if (!(await sendOwnWrites())) return { answer: { error: true } satisfies UploadAnswer, found: undefined }
  const names = parts.flatMap((part) => ('fileName' in part && part.fileName) || [])
  return whileLeaving(names, post())

  async function post() {
    const id: FormPart = { name: 'id_event', value: String(event.eventID) }
    const upload: HttpRequest = { method: 'POST', parts: [id, ...parts], timeout: UPLOAD_SILENCE }
    const { ok, status, json } = await callBackend(event, path, upload)
    const data = ok ? json<{ data?: unknown }>() : undefined
    const found = data?.data ? find(data.data) : undefined
    const answer: UploadAnswer =
      data && found ? { error: false, status, data } : { error: true, status: status || undefined }
    return { answer, found }
  }
}

type Changed = { key?: string; value?: unknown } | null

function findUploaded(data: unknown, files: readonly PlacedFile[]): Uploaded | undefined {
  const changed = Array.isArray(data) ? (data as Changed[]) : []
  const lists: Uploaded['lists'] = {}
  const added = files.flatMap(({ key, file }) => {
    lists[key] ??= parseFileList((changed.find((setting) => setting?.key === key) ?? changed[0])?.value)
    return findFile(lists[key], encodeFileName(file.name)) ?? []
  })
  return added.length === files.length ? { added, lists } : undefined
}

/** The newest file of the name. The backend may have put something before or after it. */
function findFile(files: readonly UploadedFileEntry[], name: string) {
  const nameOf = ({ filename }: UploadedFileEntry) => encodeFileName(getNameFromPath(filename))
  return files.findLast((file) => nameOf(file) === name) ?? files.findLast((file) => nameOf(file).includes(name))
}
