// Where the session buttons can stand: a table for each page that moves some.
import type { TextKey } from '../../i18n/i18n.ts'
import type { IconName } from '../../ui/Icon.tsx'
import type { Example } from '../preview/UIExample.tsx'

export type PositionTable = {
  /** The setting that holds the choice. */
  key: string
  positions: readonly {
    /**
     * Differs from the others of its table, so that a stored value points to a single position.
     */
    value: string
    /** With more than one, blanks stand between them. */
    label: readonly TextKey[]
    icon: IconName
  }[]
  /**
   * Left out where the example needs nothing special; the mirror's table uses it to switch the
   * mirror on.
   */
  settings?: Example['settings']
}

/**
 * `satisfies` checks each table but keeps the page names as exact keys. The value 'row' has the
 * icon of a bottom bar in the first table and of a top bar in the mirror's, where 'row_bottom' is
 * the lower one, so a value can't be read without its table.
 */
export const positionTables = {
  app_branding_button_positioning: {
    key: 'app_branding_button_positioning_position',
    positions: [
      { value: 'row', label: ['SETTINGS_APP_BRANDING_BUTTON_POSITIONING_ROW'], icon: 'bottom_bar' },
      { value: 'circular_path', label: ['SETTINGS_APP_BRANDING_BUTTON_POSITIONING_CIRCLE'], icon: 'circle' },
    ],
  },
  mirrorbooth_button_positioning: {
    key: 'mirrorbooth_button_positioning_position',
    positions: [
      {
        value: 'row',
        label: ['SETTINGS_APP_BRANDING_BUTTON_POSITIONING_ROW', 'SETTINGS_APP_BRANDING_BUTTON_POSITIONING_ROW_TOP'],
        icon: 'top_bar',
      },
      {
        value: 'row_bottom',
        label: ['SETTINGS_APP_BRANDING_BUTTON_POSITIONING_ROW', 'SETTINGS_APP_BRANDING_BUTTON_POSITIONING_ROW_BOTTOM'],
        icon: 'bottom_bar',
      },
      { value: 'circular_path', label: ['SETTINGS_APP_BRANDING_BUTTON_POSITIONING_CIRCLE'], icon: 'circle' },
    ],
    settings: { mirrorBoothEnabled: true },
  },
} satisfies Record<string, PositionTable>
