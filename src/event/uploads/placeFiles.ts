// From chosen files to free places on the booth, for all who upload files.
import { MIME } from '../../core/enums.ts'
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import { encodeFileName } from '../../core/values/texts.ts'
import { exists, externalFiles, isSame } from '../../platform/files.ts'
import { folderOf, pathOf } from '../files/assets.ts'
import { nameOnDevice } from '../files/downloads.ts'
import { endOfRemovals, type PlacedFile } from './fileSettings.ts'

/** Where a chosen file goes. */
export type FilePlace = {
  /** The setting's key; for an own overlay, the kind of template. */
  key: string
  /** Makes the path below the booth's files from the file's name, where the setting's files lie when not given. */
  target?: (name: string) => string
  /** What the backend is told that it is, when its name's ending doesn't tell. */
  type?: MIME
  /** Of an own overlay: where photos and codes stand. */
  customData?: object
}

export type ChosenFile = FilePlace & { file: { uri?: string; name?: string } }

/** What `uploadAssets` takes. Whatever a file is called, it stays in its folder and takes no other file's place. */
export async function placeFiles(files: readonly ChosenFile[]) {
  await endOfRemovals()
  const assets: PlacedFile[] = []
  // One after another: two of one name need two places.
  for (const { key, target, type, customData, file } of files) {
    // `target` adds to it, and so may `findFreePath`.
    const name = nameOnDevice(encodeFileName(file.name ?? ''), 160)
    const path = `${externalFiles}/${target?.(name) ?? `${folderOf(key)}/${name}`}`
    const uri = file.uri ?? ''
    const taken = assets.map(({ val }) => val)
    // The booth may keep its copy of a setting's file elsewhere. One that is only sent again has its place.
    const copyOf = (filename: string) => pathOf(key, { id: '', filename })
    const val = uri.startsWith(`${externalFiles}/`) ? uri : await findFreePath(path, uri, taken, copyOf)
    assets.push({ key, file: { uri, name: getNameFromPath(val), type: type ?? mediaTypeOf(name) }, val, customData })
  }
  return assets
}

const types = new Map<string, MIME>([
  ['jpg', MIME.JPEG],
  ['jpeg', MIME.JPEG],
  ['mp4', MIME.MP4],
  ['mov', MIME.MOV],
  ['json', MIME.JSON],
  ['mp3', MIME.MP3],
  ['ico', MIME.ICO_LEGACY],
])

/** The media type that the backend is told. It knows endings in capitals as pictures, too. */
export const mediaTypeOf = (name: string) => types.get(name.slice(name.lastIndexOf('.') + 1)) ?? MIME.PNG

/** Another file at the path, or at that of its copy, may be in use and would stay: the new one is "logo-1.png" then. */
async function findFreePath(path: string, uri: string, taken: readonly string[] = [], copyOf = (path: string) => path) {
  const isFree = async (path: string) => !(await exists(path)) || isSame(path, uri)
  const [, start, ending = ''] = /^(.*?)(\.[^./]*)?$/.exec(path) ?? []
  for (let number = 0; ; number++) {
    const next = number ? `${start}-${number}${ending}` : path
    if (!taken.includes(next) && (await isFree(next)) && (await isFree(copyOf(next)))) return next
  }
}
