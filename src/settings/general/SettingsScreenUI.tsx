import { useState } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import { RowsPage } from '../page/RowsPage.tsx'
import type { PageProps } from '../registry.ts'
import { interfaceEdits } from './interfaceEdits.ts'

/** Without an event's settings tree the page has these rows. */
const withoutTree = [
  'app_theme',
  'icon_sizes',
  'show_description',
  'show_app_animations',
  'show_gallery',
  'show_settings',
  'show_header',
  'show_liveview',
  'show_help',
]

/** The look of the booth's own screens, and what the main screen and its menu offer. */
export function SettingsScreenUI(props: PageProps) {
  const { t } = useTranslation()
  const [tells, setTells] = useState(false)
  const hide = () => setTells(false)
  return (
    <RowsPage {...props} edits={interfaceEdits(() => setTells(true))} withoutTree={withoutTree}>
      <SettingsBottomSheet
        infoWindow
        show={tells}
        title={t('SETTINGS_UI_INVIS_TITLE')}
        value={t('SETTINGS_UI_INVIS_ALERT')}
        infoButtons={[{ title: t('BTN_OK'), onPress: hide }]}
        onClose={hide}
      />
    </RowsPage>
  )
}
