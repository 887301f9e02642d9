// What the choices on a page of designs become.
import { t } from '../../i18n/i18n.ts'
import { removeFiles } from '../../settings/files/changeFiles.ts'
import { fileSettingOf, markedWith, type TitledFiles } from '../../settings/files/fileSetting.ts'
import type { DesignTable } from './designTables.ts'

/** What the upload sheet of a page sets. Asked while drawing, it speaks the language of the time. */
export const designFiles = ({ designs, subtitle }: DesignTable): TitledFiles => ({
  title: t('SETTINGS_APP_BRANDING_UPLOAD_BUTTON_DESIGNS'),
  subtitle: t(subtitle),
  types: ['image/*', 'application/json'],
  options: { onlyVisible: true },
  places: designs.map(({ key, mark }) => ({
    key,
    title: fileSettingOf({ key }).title ?? '',
    target: markedWith(mark),
  })),
})

/** Gives all buttons of a page back to the theme. */
export const resetDesigns = ({ designs, cleared = designs.map(({ key }) => key) }: DesignTable) =>
  removeFiles(cleared.map((key) => ({ key })))
