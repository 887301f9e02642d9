import { useState } from 'react'
import { KalvionSessionType } from '../../../core/enums.ts'
import { getDesign } from '../../../core/media/templates.ts'
import { readPreferences } from '../../../core/preferences.ts'
import { hideKeyboard } from '../../../platform/browser/keyboard.ts'
import type { SessionState } from '../../SessionRun.ts'
import type { PageProps } from '../../stagePages.tsx'
import { CaptionSelector } from './CaptionSelector.tsx'
import type { CaptionEntry } from './captions.ts'
import { requestCustomOverlay } from './requestCustomOverlay.ts'

/** The guests write on their frame, and wait until their words are there. */
export function PersonalizeCaptions({ session, state, answer }: PageProps) {
  const [isBusy, setBusy] = useState(false)
  // When the event's owner deletes a template, another one takes its position.
  const [{ entries, preview, overlayFileID }] = useState(() => findFrame(session.sessionType, state))

  async function write(filled: CaptionEntry[]) {
    hideKeyboard()
    setBusy(true)
    answer({ captionResult: await requestCustomOverlay(overlayFileID, filled) })
  }

  return (
    <CaptionSelector
      entries={entries}
      preview={preview}
      isBusy={isBusy}
      onConfirm={write}
      onClose={() => session.onBack(true)}
    />
  )
}

/** The frame that guests write on: of a GIF it is that of the printed sheet. */
function findFrame(sessionType: KalvionSessionType, { choices, layout }: SessionState) {
  const isGif = sessionType === KalvionSessionType.animatedVideoGif
  const preferences = readPreferences()
  const design = isGif ? preferences.photoBurstPhotoTemplateDesign : getDesign(preferences, sessionType)
  const template = isGif ? layout.templatePrintableGif : layout.template
  const index = isGif ? choices.printableGifIndex : choices.templateIndex
  return {
    entries: [template?.customTexts ?? []].flat(),
    preview: design?.previews[index],
    overlayFileID: design?.overlayFileIDs?.[index] ?? '',
  }
}
