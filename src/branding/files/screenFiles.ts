// The screens that show a file of the operator's: a table for each page that changes one.
import type { TextKey } from '../../i18n/i18n.ts'
import { assetPath } from '../../platform/files.ts'
import { MoveToBeginWideAnimation, ThankYouWideAnimation } from '../../ui/media/builtIn.ts'
import type { Example } from '../preview/UIExample.tsx'
import type { PickerLook } from './BackgroundPicker.tsx'

export type ScreenFileTable = PickerLook & {
  /** The setting that holds the file. */
  key: string
  /** Above the choices. */
  title: TextKey
  /** What the sheet says in place of what the settings tree says of the file, and beside it. */
  sheet?: { title?: TextKey; subtitle?: TextKey; advice?: TextKey }
  /** What the choice for pictures offers: pictures and films when not given. */
  gallery?: readonly string[]
  /** Where guests see it. */
  example?: Example
}

export const screenFiles = {
  app_branding_app_background: {
    key: 'app_branding_app_background_image',
    title: 'SETTINGS_ADD_APP_BACKGROUND',
    builtIn: assetPath('scenes/home-wide.svg'),
  },
  app_branding_attract_screen: {
    key: 'app_branding_attract_screen_image',
    title: 'SETTINGS_APP_BRANDING_ADD_ATTRACT_SCREEN',
    sheet: {
      title: 'SETTINGS_APP_BRANDING_UPLOAD_ATTRACT_SCREEN',
      subtitle: 'SETTINGS_APP_BRANDING_UPLOAD_ATTRACT_SCREEN_SUBTITLE',
    },
    allowNone: true,
    example: { screen: 'attract' },
  },
  app_branding_in_between: {
    key: 'in_between_screen',
    title: 'SETTINGS_APP_BRANDING_ADD_INBETWEEN_SCREEN',
    sheet: { advice: 'SETTINGS_APP_BRANDING_UPLOAD_INBETWEEN_SCREEN_SUBTITLE' },
    builtIn: MoveToBeginWideAnimation,
    example: { screen: 'inbetween' },
  },
  app_branding_thank_screen: {
    key: 'thank_you_screen',
    title: 'SETTINGS_APP_BRANDING_ADD_THANKYOU_SCREEN',
    sheet: { advice: 'SETTINGS_APP_BRANDING_UPLOAD_THANKYOU_SCREEN_SUBTITLE' },
    builtIn: ThankYouWideAnimation,
    example: { screen: 'thanks' },
  },
  app_branding_countdown_screen: {
    key: 'countdown_file',
    title: 'SETTINGS_APP_BRANDING_ADD_COUNTDOWN_SCREEN',
    builtIn: assetPath('scenes/countdown.svg'),
    fileOnly: true,
    example: { screen: 'countdown' },
  },
  app_branding_record_screen: {
    key: 'record_screen',
    title: 'SETTINGS_APP_BRANDING_ADD_RECORDING_SCREEN',
    sheet: { advice: 'SETTINGS_APP_BRANDING_UPLOAD_RECORDING_SCREEN_SUBTITLE' },
    builtIn: assetPath('scenes/recording.svg'),
    allowImageSelection: true,
    gallery: ['image/png', 'application/json'],
    example: { screen: 'recording' },
  },
  mirrorbooth_app_background: {
    key: 'mirrorbooth_app_background_image',
    title: 'SETTINGS_ADD_APP_BACKGROUND',
    gallery: ['image/*'],
    example: { settings: { mirrorBoothEnabled: true } },
  },
  attract_screen_mirrorbooth_file: {
    key: 'attract_screen_mirrorbooth_file',
    title: 'SETTINGS_APP_BRANDING_ADD_ATTRACT_SCREEN',
    sheet: {
      title: 'SETTINGS_APP_BRANDING_UPLOAD_ATTRACT_SCREEN',
      subtitle: 'SETTINGS_APP_BRANDING_UPLOAD_ATTRACT_SCREEN_SUBTITLE',
    },
    allowNone: true,
    // Without a file of the operator's the theme calls.
    example: { screen: 'attract', settings: { mirrorBoothEnabled: true, mirrorboothEnableAttractScreen: true } },
  },
  mirrorbooth_countdown_screen: {
    key: 'countdown_mirrorbooth_file',
    title: 'SETTINGS_APP_BRANDING_ADD_COUNTDOWN_SCREEN',
    builtIn: assetPath('scenes/countdown.svg'),
    fileOnly: true,
    example: { screen: 'countdown', settings: { mirrorBoothEnabled: true } },
  },
} satisfies Record<string, ScreenFileTable>
