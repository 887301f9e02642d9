// Settings that hold files: their values are lists of uploaded files, their fields the paths of the booth's own copies.
import { notBuilt } from '../platform/notBuilt.ts'

export type UploadAsset = {
  /** The setting's key; for the operator's own overlays, the kind of template. */
  key: string
  file: { uri: string; name: string; type: string }
  /** Where the file lies on the booth afterwards. */
  val: string
  name?: string
  /** Of an own overlay: where photos and codes stand. */
  customData?: object
}

export type UploadOptions = {
  /** The files are templates, not settings. */
  isCustomOverlay?: boolean
  /** The setting changes only when the backend says so. */
  skipEventDataUpdate?: boolean
  /** As above, also in a demo event. */
  isPhotoAICustom?: boolean
}

export const FileUploadError = { SIZE: 'File size exceeded', TYPE: 'File type invalid', NONE: '' } as const

/** An answer of the backend: its `data` begins with the new list of files. */
export type UploadAnswer =
  { error: false; status: number; data: { data?: { value?: string }[] } } | { error: true; status?: number }

export type UploadResult =
  /** Without answers nothing had to be sent. */
  | { ok: true; results: UploadAnswer[] }
  /** `value` is the limit in megabytes. */
  | { ok: false; text: string; value?: string }

/** Puts files in place, sends them to the event's backend and changes their settings. */
export async function uploadAssets(_assets: readonly UploadAsset[], _options?: UploadOptions): Promise<UploadResult> {
  notBuilt('uploadAssets')
  return { ok: false, text: FileUploadError.NONE }
}

export type FileRemoval = { key: string; val: null; deleteArray?: readonly { uri: string }[] }

/** Clears file settings here and at the backend. Answers true once that has answered. */
export async function deleteAssets(_items: readonly FileRemoval[], _localOnly?: boolean): Promise<true | undefined> {
  notBuilt('deleteAssets')
  return undefined
}
