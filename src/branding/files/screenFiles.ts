// The screens that show a file of the operator's: a table for each page that changes one.
import type { TextKey } from '../../i18n/i18n.ts'
import type { Example } from '../preview/UIExample.tsx'
import type { PickerLook } from './BackgroundPicker.tsx'

export type ScreenFileTable = PickerLook & {
  /** The setting that holds the file. */
  key: string
  /** Above the choices. */
  title: TextKey
  /** Where guests see it. */
  example?: Example
}

export const screenFiles = {
  app_branding_app_background: {
    key: 'app_branding_app_background_image',
    title: 'SETTINGS_ADD_APP_BACKGROUND',
  },
} satisfies Record<string, ScreenFileTable>
