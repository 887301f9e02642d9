/*
 * Lists what the operator can do with the gallery and passes the choice on. Adjusting the view is
 * a navigation made here, while removing and syncing go to the parent through onChoose.
 */
import { readPreferences } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { navigate } from '../../shell/navigation.ts'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import type { Sync } from '../sync/useSync.tsx'
import { getManageOptions } from './manageOptions.ts'

type Props = { show: boolean; sync: Sync; onChoose: (action: 'remove' | 'sync') => void; onClose: () => void }

export function ManageSheet({ show, sync, onChoose, onClose }: Props) {
  const { t } = useTranslation()
  const options = getManageOptions(sync.mode, readPreferences().drovanaStationMode)

  function choose(title: string) {
    onClose()
    // The sheet hands back the translated title, not the action, so each title is translated again
    // to find its option. Titles must therefore differ in every language, or the first match wins.
    const option = options.find((option) => t(option.title) === title)
    if (option?.action === 'adjustView') navigate('AdjustGallery')
    else if (option) onChoose(option.action)
  }
  return (
    <SettingsBottomSheet
      iconList
      show={show}
      title={t('GALLERY_MANAGE_TITLE')}
      options={options.map(({ title, icon }) => ({ title: t(title), icon }))}
      onConfirm={choose}
      onClose={onClose}
    />
  )
}
