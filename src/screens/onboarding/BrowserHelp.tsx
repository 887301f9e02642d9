import { useTranslation } from '../../i18n/i18n.ts'
import { Icon } from '../../ui/Icon.tsx'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import css from './BrowserHelp.module.css'

/** No page can open the browser's settings: this tells where they are. */
export function BrowserHelp({ show, onClose }: { show: boolean; onClose: () => void }) {
  const { t } = useTranslation()
  return (
    <SettingsBottomSheet
      infoWindow
      show={show}
      title={t('ONBOARDING_SETTINGS_TITLE')}
      value={t('ONBOARDING_PERMISSIONS_BROWSER')}
      infoComponent={
        <div className={css.address}>
          <Icon name="info" size={18} /> {location.host}
        </div>
      }
      infoButtons={[{ title: t('BTN_UNDERSTOOD'), onPress: onClose }]}
      onClose={onClose}
    />
  )
}
