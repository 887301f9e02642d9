// What a tap does on the rows of the mosaic's page.
import type { Preferences } from '../../../core/preferences.ts'
import { t } from '../../../i18n/i18n.ts'
import type { OverlayListEntry } from '../../../overlays/picker/getOverlays.ts'
import { fileSettingOf } from '../../../settings/files/fileSetting.ts'
import { type Changes, choiceWheel, color, type Edits, wheel } from '../../../settings/page/editors.ts'
import { BillboardDimensions } from './BillboardDimensions.tsx'

export const edits: Edits = {
  // Without limits there is nothing to choose from.
  dialpicker: ({ minValue = 0, maxValue = 0, ...row }, ...given) =>
    wheel({ sheet: () => (maxValue ? {} : { options: ['0'] }) })({ ...row, minValue, maxValue }, ...given),
  color_picker: color({ sheet: ({ description }) => ({ subtitle: description ?? undefined }) }),
  mosaic_marking_photo_text_alignment: choiceWheel(),
  mosaic_layout_artwork_file: ({ key = '', ...row }) => ({
    file: {
      ...fileSettingOf({ ...row, key }),
      title: t('SETTINGS_MOSAIC_UPLOAD_ARTWORK'),
      subtitle: t('SETTINGS_MOSAIC_UPLOAD_ARTWORK_SIZE'),
      options: { onlyPictures: true },
    },
  }),
  mosaic_layout_size_calculator: () => ({
    sheet: { infoWindow: true, title: t('SETTINGS_MOSAIC_BB_TITLE'), infoComponent: <BillboardDimensions /> },
    save: () => [],
  }),
}

/** Has the photos of the mosaic laid out by a template of the event's. */
export function chooseTemplate({ index, templateID, template }: OverlayListEntry, now: Readonly<Preferences>): Changes {
  const { width, height } = template
  const preview = now.photoTemplateDesign.previewFileIDs?.[index]
  return [{ key: 'mosaic_layout_overlay', val: JSON.stringify({ id: templateID, width, height, preview }) }]
}
