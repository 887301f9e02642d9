import { navigate } from '../../app/navigation.ts'
import { readPreferences } from '../../core/preferences.ts'
import { type TextKey, useTranslation } from '../../i18n/i18n.ts'
import type { IconName } from '../../ui/Icon.tsx'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import type { Sync } from '../sync/useSync.tsx'

type Props = { show: boolean; sync: Sync; onRemove: () => void; onClose: () => void }

type Option = { action: 'remove' | 'sync' | 'adjustView'; title: TextKey; icon: IconName }

const remove: Option = { action: 'remove', title: 'GALLERY_REMOVE', icon: 'trash' }
const adjustView: Option = { action: 'adjustView', title: 'GALLERY_ADJUST_VIEW_TITLE', icon: 'layout' }

/** What the operator can do with the gallery. Nothing is removed while others' files come in. */
export function getManageOptions(mode: Sync['mode'], isStation: boolean): Option[] {
  const sync = (title: TextKey): Option => ({ action: 'sync', title, icon: 'refresh' })
  if (isStation) return [sync(mode ? 'GALLERY_LOCAL_SYNC_DISABLE' : 'GALLERY_LOCAL_SYNC'), adjustView]
  if (mode) return [sync('GALLERY_DISABLE_DOWNLOAD_CLOUD'), adjustView]
  return [remove, sync('GALLERY_ENABLE_DOWNLOAD_CLOUD'), adjustView]
}

export function ManageSheet({ show, sync, onRemove, onClose }: Props) {
  const { t } = useTranslation()
  const options = getManageOptions(sync.mode, readPreferences().drovanaStationMode)
  const actions = { remove: onRemove, sync: sync.toggle, adjustView: () => navigate('AdjustGallery') }

  function choose(title: string) {
    onClose()
    const option = options.find((option) => t(option.title) === title)
    if (option) actions[option.action]()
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
