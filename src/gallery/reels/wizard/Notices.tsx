/*
 * Holds the wizard's four sheets and shows the one that `notice` names, or none when it is
 * undefined. The parent owns that value, so a sheet closes only when the parent clears it through
 * `onClose`.
 */
import { useTranslation } from '../../../i18n/i18n.ts'
import { ErrorSheet } from '../../../ui/sheet/ErrorSheet.tsx'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'

/**
 * One value instead of four flags, so two notices can't be open at once.
 */
export type Notice = 'closing' | 'required' | 'finished' | 'error'

type Props = {
  notice?: Notice
  onClose: () => void
  /** Leaves the wizard. */
  onLeave: () => void
  /** Orders the reel though something is left empty. */
  onConfirm: () => void
}

/** What the wizard asks and tells. */
export function Notices({ notice, onClose, onLeave, onConfirm }: Props) {
  const { t } = useTranslation()
  // Shared by the question about closing and the message after an order. The latter uses it for
  // its button and for being closed, so a finished order leads out of the wizard either way.
  const leave = () => {
    onClose()
    onLeave()
  }
  return (
    <>
      <SettingsBottomSheet
        alert
        title={t('CLOSE_EVENT_ALERT_TITLE')}
        value={t('SETTINGS_MIRTELO_CREATE_CONFIRM_CLOSING')}
        show={notice === 'closing'}
        onConfirm={leave}
        onClose={onClose}
      />
      <SettingsBottomSheet
        alert
        title={t('SETTINGS_MIRTELO_CREATE_MIRTELO')}
        value={t('SETTINGS_MIRTELO_FIELDS_REQUIRED')}
        show={notice === 'required'}
        onConfirm={onConfirm}
        onClose={onClose}
      />
      <SettingsBottomSheet
        infoWindow
        title={t('SETTINGS_MIRTELO_FINISHED_TITLE')}
        value={t('SETTINGS_MIRTELO_FINISHED_DESCRIPTION')}
        infoButtons={[{ title: t('BTN_OK'), onPress: leave }]}
        show={notice === 'finished'}
        onClose={leave}
      />
      <ErrorSheet text={t('SETTINGS_MIRTELO_ERROR')} show={notice === 'error'} onClose={onClose} />
    </>
  )
}
