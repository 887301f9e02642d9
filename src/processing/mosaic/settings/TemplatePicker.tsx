/*
 * Lets the user choose the template for the mosaic's photos. A tap turns the entry into a change
 * of `mosaic_layout_overlay`, hands it to the uploader and closes the picker; the choice shown as
 * selected is read back from the preferences.
 */
import { KalvionSessionType } from '../../../core/enums.ts'
import { useAnswer } from '../../../core/hooks/useAnswer.ts'
import { readPreferences, useFromPreferences, usePreference } from '../../../core/preferences.ts'
import { parseRecord } from '../../../core/values/json.ts'
import { dataUploader } from '../../../event/sync/dataUploader.ts'
import { getOverlays } from '../../../overlays/picker/getOverlays.ts'
import { OverlaySelectorOverlay } from '../../../overlays/picker/OverlaySelectorOverlay.tsx'
import { chooseTemplate } from './rows.tsx'

const { photo } = KalvionSessionType

/** The event's templates for photos, to choose the one that the mosaic's photos have. */
export function TemplatePicker({ onClose }: { onClose: () => void }) {
  const entries = useAnswer((_) => getOverlays(photo), usePreference('photoTemplateDesign'))
  const chosen = useFromPreferences(({ mosaicLayoutOverlay }) => parseRecord<{ id: number }>(mosaicLayoutOverlay))
  return (
    <OverlaySelectorOverlay
      sessionType={photo}
      entries={entries}
      selectedMosaicOverlay={chosen ?? ''}
      onPress={(entry) => {
        // The preferences are read at the tap, so the preview's id comes from the design as it is
        // then.
        dataUploader(chooseTemplate(entry, readPreferences()))
        onClose()
      }}
      onClose={onClose}
    />
  )
}
