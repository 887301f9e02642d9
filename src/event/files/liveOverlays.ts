// Templates that the event's owner adds or deletes while the event runs.
import type { Preferences } from '../../core/preferences.ts'
import { notBuilt } from '../../platform/notBuilt.ts'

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

export const updateOverlays = (_message?: OverlayTemplateMessage | readonly OverlayTemplateMessage[]) =>
  notBuilt('updateOverlays')

/** Deletes the previews that no template of the record names any more. */
export const cleanupLocalOverlayFiles = async (_preferences: Readonly<Preferences>) =>
  notBuilt('cleanupLocalOverlayFiles')
