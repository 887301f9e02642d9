// What the operator does to connect a phone, the mirror box and the display, as cards with their steps.
import { type TextKey, t } from '../../../i18n/i18n.ts'

/** A step's words, the important ones in bold. */
export type Words = readonly (string | { bold: string })[]

export type Card = {
  title: string
  /** Where the steps are done, one after the other. Without it there is only one step. */
  place?: string
  steps: readonly Words[]
}

type Own<Key> = Key extends `SETTINGS_MIRROR_BOOTH_TEXT_${infer Name}` ? Name : never

export function getCards(): Card[] {
  const text = (name: Own<TextKey>) => t(`SETTINGS_MIRROR_BOOTH_TEXT_${name}`)
  const bold = (name: Own<TextKey>) => ({ bold: text(name) })

  const place = `${text('ENABLE_ON_DEVICE')}:`
  const openSettings = [text('GO_TO'), bold('SETTINGS')]
  return [
    {
      title: text('ENABLE_DEVELOPER_MODE'),
      place,
      steps: [
        openSettings,
        [text('TAP'), bold('ABOUT_PHONE'), text('OR'), bold('ABOUT_DEVICE')],
        [text('TAP'), bold('ABOUT_SOFTWARE_INFO')],
        [text('TAP'), bold('BUILD_NR'), text('BUILD_NR_ENABLE'), bold('DEV_MODE')],
      ],
    },
    {
      title: text('ENABLE_USB_DEBUGGING'),
      place,
      steps: [
        openSettings,
        [text('TAP'), bold('DEVELOPER'), text('OPTIONS')],
        [
          text('SCROLL_TO'),
          { bold: `${text('USB_DEBUGGING')},` },
          `${text('TOGGLE_IT_ON')}, ${text('AND_TAP')}`,
          { bold: t('BTN_OK') },
          text('TO_CONFIRM'),
        ],
      ],
    },
    {
      title: text('ENABLE_TETHERING'),
      place,
      steps: [
        openSettings,
        [text('TAP'), bold('CONNECTIONS')],
        [text('TAP'), bold('MOBILE_HOTSPOT_AND_TETHERING')],
        [text('ENABLE'), bold('USB_TETHERING')],
      ],
    },
    {
      title: text('SETUP_SOLVANE'),
      steps: [[text('CONNECT_THE'), bold('USB_A'), text('CONNECT_TO_THE'), bold('USB_B'), text('CONNECT_TO_DISPLAY')]],
    },
    {
      title: text('SETUP_ANDROID_TO_SOLVANE'),
      steps: [[text('CONNECT_THE'), bold('USB_A'), text('CONNECT_TO_THE'), bold('USB_C'), text('CONNECT_TO_DEVICE')]],
    },
  ]
}
