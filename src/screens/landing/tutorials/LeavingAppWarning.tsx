/*
 * Asks in a bottom sheet whether to leave the app, and opens the address only after a yes and only
 * if the system can handle it.
 */
import { sendLogEvent } from '../../../core/internet/analytics.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { canOpen, open } from '../../../platform/internet/links.ts'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'

type Props = { address?: string; onClose: () => void }

/** Asks before a page outside of the booth is opened. Shown while there is an address. */
export function LeavingAppWarning({ address, onClose }: Props) {
  const { t } = useTranslation()

  async function leave() {
    // Closing clears the parent's address, but this call still holds the one it was drawn with.
    onClose()
    sendLogEvent('show_support')
    if (address && (await canOpen(address))) open(address)
  }

  return (
    <SettingsBottomSheet
      alert
      show={!!address}
      title={t('LEAVE_WARNING_TITLE')}
      value={t('LEAVE_WARNING_TEXT')}
      buttonText={t('OPEN_URL')}
      onConfirm={leave}
      onClose={onClose}
    />
  )
}
