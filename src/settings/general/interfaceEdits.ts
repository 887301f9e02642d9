import type { Preferences } from '../../core/preferences.ts'
import { t } from '../../i18n/i18n.ts'
import { choice, type Edit, type Edits, set } from '../page/editors.ts'

/** The switches of the main screen's header, with their fields. */
const header = {
  show_gallery: 'showGallery',
  show_settings: 'showSettings',
  show_header: 'showHeader',
  show_liveview: 'showLiveview',
} as const

/** What taps on the page do. `tellOfAreas` says how an operator gets on when the last piece of the header goes. */
export function interfaceEdits(tellOfAreas: () => void): Edits {
  const switchHeader: Edit = (row, value, now) => {
    if (value && isLastShown(row.key, now)) tellOfAreas()
    return set(row, !value)
  }
  return {
    ...Object.fromEntries(Object.keys(header).map((key) => [key, switchHeader])),
    app_theme: choice({
      sheet: (_, { appTheme }) => ({
        title: t('SETTINGS_CHOOSE_APP_THEME'),
        options: [
          { value: 'light', label: t('SETTINGS_UI_LIGHT') },
          { value: 'dark', label: t('SETTINGS_UI_DARK') },
        ],
        value: appTheme === 'dark' ? 'dark' : 'light',
      }),
    }),
    icon_sizes: choice({
      sheet: (_, { iconSizes }) => ({
        title: t('SETTINGS_UI_ICON_SIZES'),
        options: [
          { value: 100, label: t('SETTINGS_UI_CUSTOMISATION_ICON_DEFAULT') },
          { value: 50, label: t('SETTINGS_UI_CUSTOMISATION_ICON_S') },
        ],
        value: String(iconSizes) === '50' ? 50 : 100,
      }),
      save: (row, size) => set(row, Number(size)),
    }),
  }
}

const isLastShown = (key: string | undefined, now: Readonly<Preferences>) =>
  Object.entries(header).every(([other, field]) => other === key || !now[field])
