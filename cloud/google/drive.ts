// The files of one account, as version 3 of Drive's interface knows them.
import { randomBytes } from 'node:crypto'
import { join } from 'node:path'
import type { Arrived } from '../arrived.ts'
import { openJson } from '../jsonFile.ts'
import { openObjects } from '../objects.ts'
import type { Call, Routes } from '../service.ts'
import { readSearch } from './search.ts'
import { takeApart } from './upload.ts'

/**
 * Folders are files of this type, without content. Only `arrived` treats them differently, by
 * leaving them out.
 */
const FOLDER = 'application/vnd.google-apps.folder'
/** The top of the drive. */
const ROOT = 'root'

/**
 * `parent` is the id of a folder or `root`. `trashed` is the file's own mark only; whether it
 * really lies in the bin depends on the folders above it too, so ask `isTrashed`.
 */
type File = { id: string; name: string; mimeType: string; parent: string; trashed: boolean; size: number }
type Metadata = { name?: string; mimeType?: string; parents?: string[]; trashed?: boolean }

export function openDrive(data: string, address: string) {
  const files = openJson<readonly File[]>(join(data, 'files.json'), [])
  const contents = openObjects(data)
  /** In bytes. Without a number, the account has no limit. */
  const space = openJson<{ limit?: number }>(join(data, 'space.json'), { limit: 15 * 1024 ** 3 })

  // The root has no record, so this finds nothing for it. That ends the climb through the parents
  // in `isTrashed` and in `folderOf`.
  const find = (id?: string) => files.read().find((file) => file.id === id)
  const isThere = (id: string) => id === ROOT || !!find(id)
  /** What lies in a folder goes to the bin with it. */
  const isTrashed = (file?: File): boolean => !!file && (file.trashed || isTrashed(find(file.parent)))
  // Files in the bin still count, so trashing one makes no room for others. Folders count as 0.
  const used = () => files.read().reduce((sum, { size }) => sum + size, 0)

  // Serves both ways to create a file: the plain call brings metadata alone, as for a folder, and
  // the upload brings content and perhaps the wanted fields. Only the first parent counts, and
  // without one the file lands in the root.
  async function add(
    { name = 'Untitled', mimeType, parents: [parent = ROOT] = [] }: Metadata,
    content?: Buffer,
    fields?: string | null,
  ) {
    if (!isThere(parent)) return missing(parent)
    const size = content?.length ?? 0
    // A file may fill the space exactly: with a limit of 100 bytes and 60 used, 40 more still fit
    // and 41 are refused. This has to come before anything is stored, so that a refused upload
    // leaves nothing behind.
    if (used() + size > (space.read().limit ?? Number.POSITIVE_INFINITY))
      return refuse(403, 'storageQuotaExceeded', "The user's Drive storage quota has been exceeded.")
    const id = randomBytes(24).toString('base64url')
    // The content goes first: if storing it fails, no record is written that points to nothing.
    if (content) await contents.put(id, content)
    const file = { id, name, mimeType: mimeType ?? 'application/octet-stream', parent, trashed: false, size }
    files.write([...files.read(), file])
    // `trashed` is worked out here, so an upload into a folder that lies in the bin answers true
    // although its own mark is false. It is only seen by callers that ask for it, as with
    // `fields=id,trashed`; a field that is not known here drops out of the JSON.
    const all: Record<string, unknown> = { ...describe(file), trashed: isTrashed(file) }
    return Response.json(
      fields ? Object.fromEntries(fields.split(',').map((field) => [field, all[field]])) : describe(file),
    )
  }

  const routes: Routes = {
    'GET /drive/v3/files': ({ query }) => {
      // A call without `q` reads as an empty search, which has no terms and so finds every file,
      // even those in the bin. Undefined means that the search could not be read.
      const search = readSearch(query.get('q') ?? '')
      if (!search) return refuse(400, 'invalid', 'Invalid Value')
      const { name, mimeType, parent, trashed } = search
      // An unknown folder is an error here, not an empty list, so the caller can tell a lost
      // folder from an empty one.
      if (parent && !isThere(parent)) return missing('.')
      // A term that the search leaves out compares the file with itself and so always holds.
      // `trashed` is a text here, hence the comparison with "true" or "false".
      const found = files
        .read()
        .filter(
          (file) =>
            (name ?? file.name) === file.name &&
            (mimeType ?? file.mimeType) === file.mimeType &&
            (parent ?? file.parent) === file.parent &&
            (!trashed || trashed === String(isTrashed(file))),
        )
      return Response.json({ kind: 'drive#fileList', incompleteSearch: false, files: found.map(describe) })
    },
    'POST /drive/v3/files': async ({ request }) => add((await request.json()) as Metadata),
    'PATCH /drive/v3/files/:id': async ({ request, params: { id = '' } }) => {
      const file = find(id)
      if (!file) return missing(id)
      // Only the name and the mark can change; other metadata in the request is ignored, and what
      // is left out stays as it was. A trashed folder changes only its own record.
      const { name = file.name, trashed = file.trashed } = (await request.json()) as Metadata
      const changed = { ...file, name, trashed }
      files.write(files.read().map((other) => (other === file ? changed : other)))
      return Response.json(describe(changed))
    },
    'GET /drive/v3/about': ({ query }) => {
      if (query.get('fields') !== 'storageQuota')
        return refuse(400, 'required', "The 'fields' parameter is required for this method.")
      const { limit } = space.read()
      // Drive's interface writes these byte counts as texts, so the numbers are turned into
      // strings. An account without a limit gets no `limit` at all.
      const usage = String(used())
      const quota = { usage, usageInDrive: usage, usageInDriveTrash: '0' }
      return Response.json({ storageQuota: limit === undefined ? quota : { limit: String(limit), ...quota } })
    },
    'POST /upload/drive/v3/files': async ({ request, query }) => {
      if (query.get('uploadType') !== 'multipart') return refuse(400, 'badContent', 'Unsupported upload type.')
      const body = Buffer.from(await request.arrayBuffer())
      // The first part has to be the metadata and the second the file itself; further parts are
      // ignored.
      const [metadata, media] = takeApart(request.headers.get('content-type') ?? '', body)
      if (!metadata?.type.startsWith('application/json') || !media) return refuse(400, 'badContent', 'Bad content.')
      // The metadata comes last, so a type that it names wins over the one in the part's header.
      const wanted = { mimeType: media.type, ...JSON.parse(metadata.content.toString()) }
      return add(wanted, media.content, query.get('fields'))
    },
  }

  return {
    routes,
    // Nothing is removed when the new limit lies below what is used. `add` then refuses even an
    // empty folder.
    limitSpace: (limit?: number) => space.write({ limit }),
    limit: () => space.read().limit,
    pathOf: contents.pathOf,
    find,
    arrived(): Arrived[] {
      // Builds the path from the top down by asking for the parent's path first: a file in
      // "Photos", which lies in "Party" in the root, gives "Party/Photos". The root's empty path
      // is filtered out, so no slash leads.
      const folderOf = ({ parent }: File): string => {
        const folder = find(parent)
        return folder ? [folderOf(folder), folder.name].filter(Boolean).join('/') : ''
      }
      return files
        .read()
        .filter((file) => file.mimeType !== FOLDER && !isTrashed(file))
        .map((file) => ({
          folder: folderOf(file),
          name: file.name,
          size: file.size,
          link: `${address}/seen/${file.id}`,
        }))
    },
  }
}

/**
 * What callers see of a file by default. Size, parent and mark stay inside.
 */
const describe = ({ id, name, mimeType }: File) => ({ kind: 'drive#file', id, name, mimeType })

/**
 * An error in the shape of Google's interfaces, with the status repeated in the body. The
 * service's own routes use it too.
 */
export const refuse = (code: number, reason: string, message: string) =>
  Response.json({ error: { code, message, errors: [{ domain: 'global', reason, message }] } }, { status: code })

const missing = (id: string) => refuse(404, 'notFound', `File not found: ${id}.`)

/** Only with a token that is still good. */
export const guard = (routes: Routes, isAllowed: (call: Call) => boolean): Routes =>
  Object.fromEntries(
    Object.entries(routes).map(([route, answer]) => [
      route,
      (call) => (isAllowed(call) ? answer(call) : refuse(401, 'authError', 'Invalid Credentials')),
    ]),
  )
