// Settings that hold files: their values are lists of uploaded files, their fields the paths of the booth's own copies.
// Operators wait for both functions. They always end: a request does when its backend is silent for 30 seconds.
import { notBuilt } from '../../platform/notBuilt.ts'

export type UploadAsset = {
  /** The setting's key; for the operator's own overlays, the kind of template. */
  key: string
  file: { uri: string; name: string; type: string }
  /** Where the file lies on the booth afterwards; in a list, the path at the asset's own position. */
  val: string | readonly string[]
  /** Of a sound: whether it belongs to a jukebox. */
  name?: string
  /** Of an own overlay: where photos and codes stand. */
  customData?: object
}

export type UploadOptions = {
  /** The files are templates, not settings. */
  isCustomOverlay?: boolean
  /** The setting changes only when the backend says so, except in a demo event. */
  skipEventDataUpdate?: boolean
  /** The setting changes only when the backend says so, and never in a demo event. */
  isPhotoAICustom?: boolean
}

export const FileUploadError = { SIZE: 'File size exceeded', TYPE: 'File type invalid', NONE: '' } as const

/** A file in the backend's list of a setting. */
export type UploadedFileEntry = { id: number | string; filename: string }

/** How the backend took the files. After a success, `data` begins with the setting's new list of files, as JSON. */
export type UploadAnswer =
  { error: false; status: number; data: { data?: { value?: string }[] } } | { error: true; status?: number }

export type UploadResult =
  /** The files are in place here. Without answers there was nobody to send them to. */
  | { ok: true; results: readonly UploadAnswer[] }
  /** Nothing was sent or changed. `value` is the limit in megabytes. */
  | { ok: false; text: string; value?: string }

/** Puts files in place, sends them to the event's backend and changes their settings. */
export async function uploadAssets(_assets: readonly UploadAsset[], _options?: UploadOptions): Promise<UploadResult> {
  notBuilt('uploadAssets')
  return { ok: false, text: FileUploadError.NONE }
}

export type FileRemoval = {
  key: string
  val: null
  /** Files of the booth that go too. */
  deleteArray?: readonly { uri: string }[]
}

/** Clears file settings here and at the backend. Answers true once that has answered. */
export async function deleteAssets(_items: readonly FileRemoval[], _localOnly?: boolean): Promise<true | undefined> {
  notBuilt('deleteAssets')
  return undefined
}
