import { useState } from 'react'
import { updatePreferences } from '../../../core/preferences.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import type { PageProps } from '../../../settings/registry.ts'
import { goBack } from '../../../shell/navigation.ts'
import { LoaderSheet } from '../../../ui/sheet/LoaderSheet.tsx'
import { ConnectPage } from '../../ConnectPage.tsx'
import { ManageQuenvar, useQuenvar } from '../ManageQuenvar.ts'

/** The printers of the print box, as it named them when it was connected. The box itself prints on any of them. */
export function ConnectToPrinter({ pageTitle, pageSubtitle }: PageProps) {
  const { t } = useTranslation()
  const isConnecting = useQuenvar('loading')
  const [refreshes, setRefreshes] = useState(0)
  const { printerName, paperSizes } = ManageQuenvar.shared
  return (
    <ConnectPage
      // Nothing is chosen after a refresh.
      key={refreshes}
      pageTitle={pageTitle}
      pageSubtitle={pageSubtitle}
      devices={printerName ? [{ id: printerName.join(), name: printerName.join(', ') }] : []}
      empty={t('SETTING_PRINTER_NO_PRINTER')}
      onRefresh={() => setRefreshes(refreshes + 1)}
      onConnect={() => {
        updatePreferences({ printerSelected: printerName, printingAvailablePaperSizes: paperSizes })
        goBack()
      }}
    >
      <LoaderSheet modeless show={isConnecting} title={t('SETTINGS_PRINTER_SEARCHING')} />
    </ConnectPage>
  )
}
