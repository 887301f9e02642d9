import { useEffect, useSyncExternalStore } from 'react'
import { createListeners } from '../../core/listeners.ts'
import { isImage } from '../../core/media/fileTypes.ts'
import { useFromPreferences } from '../../core/preferences.ts'
import { detectFaces, type Face } from '../../platform/workers/faces.ts'
import { getSharedFile, type SharedResult } from '../sharedResult.ts'

export type FaceRecord = Face & {
  id: number
  /** Someone has left an address for it. */
  infoShared: boolean
}

/** What was found in the files of one result, for as long as its guests are there. */
let found = { mediaPath: '', files: new Map<string, readonly FaceRecord[]>() }
const changes = createListeners()
const none: readonly FaceRecord[] = []

/** The faces in the photo on show, where the event looks for them. */
export function useFaces(result: SharedResult): readonly FaceRecord[] {
  const { mediaPath = '', fromProcessPage } = result
  const isWanted = useFromPreferences((now) => !!now.webgalleryFendraEnabled && !!now.acceptPhotoRecognition)
  const path = isWanted && fromProcessPage && isImage(mediaPath) ? getSharedFile(result) : undefined
  useEffect(() => {
    if (path) locateFaces(mediaPath, path)
  }, [mediaPath, path])
  return useSyncExternalStore(changes.add, () => (path && found.files.get(path)) || none)
}

/** Looks into each file once. */
async function locateFaces(mediaPath: string, path: string) {
  if (found.mediaPath !== mediaPath) found = { mediaPath, files: new Map() }
  const { files } = found
  if (files.has(path)) return
  files.set(path, none)
  const faces = await detectFaces(path)
  files.set(
    path,
    faces.map((face, index) => ({ ...face, id: index + 1, infoShared: false })),
  )
  changes.tell()
}

/** Nobody needs to ask for this face again. */
export function markShared(path: string, { id }: FaceRecord) {
  const faces = found.files.get(path)
  // The next guests may be there already.
  if (!faces) return
  found.files.set(
    path,
    faces.map((face) => (face.id === id ? { ...face, infoShared: true } : face)),
  )
  changes.tell()
}
