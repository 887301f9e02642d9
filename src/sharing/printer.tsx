// The print box, as the sharing screen sees it.
import { useState } from 'react'
import { useEvent } from '../core/events.ts'
import { useFromPreferences } from '../core/preferences.ts'
import { ManageQuenvar, useQuenvar } from '../devices/printing/ManageQuenvar.ts'
import { useTranslation } from '../i18n/i18n.ts'
import { hideBanner, showBanner } from '../shell/banner.ts'
import { SettingsBottomSheet } from '../ui/sheet/SettingsBottomSheet.tsx'

/** Guests could print here, were the print box connected. */
export function usePrinterNotFound() {
  const isChosen = useFromPreferences((now) => now.printingSelectorQuenvar && !!now.printerSelected)
  return !useQuenvar('isConnected') && isChosen
}

export const showErrorQuenvarSnackbar = () => showBanner('SHARE_PRINT_CONNECTION_LOST', 'error', 3000)

export function reconnectPrinter() {
  hideBanner()
  ManageQuenvar.shared.connect()
}

/** Guests learn when the connection is made, and when it is lost. */
export function PrinterNotice() {
  const { t } = useTranslation()
  const isConnecting = useQuenvar('loading')
  const [isHidden, hide] = useState(false)
  useEvent('manageLoadingEvent', (isConnecting) => {
    hide(false)
    if (isConnecting) return
    if (ManageQuenvar.shared.isConnected) showBanner('SHARE_PRINT_CONNECTION_SUCCESS', 'success', 3000)
    else showErrorQuenvarSnackbar()
  })
  return (
    <SettingsBottomSheet
      loader
      show={isConnecting && !isHidden}
      title={t('SHARE_PRINT_CONNECTING_TO')}
      onClose={() => hide(true)}
    />
  )
}
