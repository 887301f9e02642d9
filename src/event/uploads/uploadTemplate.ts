import { isSameEvent } from '../../core/internet/backend.ts'
import { type Preferences, readPreferences } from '../../core/preferences.ts'
import { keepOwnFile } from '../files/downloads.ts'
import { type OverlayTemplateMessage, updateOverlays } from '../files/liveOverlays.ts'
import { findDesign } from '../files/overlays.ts'
import type { PlacedFile } from './fileSettings.ts'
import { hasBackend, nameTemplate, sendTemplate } from './sendFiles.ts'
import { untilTrue } from './untilTrue.ts'

/** Adds a template of the operator's own to the event, which has it when this returns. Answers nothing when it can't. */
export async function uploadTemplate(event: Readonly<Preferences>, file: PlacedFile) {
  if (!findDesign(file.key)) return undefined
  const sent = hasBackend(event) ? await sendTemplate(event, file) : undefined
  const template = sent ? sent.found : describe(event, file)
  if (template && isSameEvent(event, readPreferences())) {
    updateOverlays(template)
    const isThere = await untilTrue(() => isKnown(template))
    if (!sent && !isThere) return undefined
  }
  return sent ? [sent.answer] : []
}

/** As the backend would. */
function describe(event: Readonly<Preferences>, { key, val, customData }: PlacedFile): OverlayTemplateMessage {
  const picture = { id: crypto.randomUUID(), filename: nameTemplate(event, key) }
  keepOwnFile(event, picture.id, val)
  return {
    id: crypto.randomUUID(),
    template_type: key,
    overlay_file: picture,
    preview_file: picture,
    position_data: customData && JSON.stringify(customData),
  }
}

function isKnown({ id, template_type }: OverlayTemplateMessage) {
  const design = findDesign(template_type)
  return !!design && readPreferences()[design.field].templateID.some((known) => String(known) === String(id))
}
