import { useEffect, useState } from 'react'
import { sendLogEvent } from '../../../core/internet/analytics.ts'
import { usePreferences } from '../../../core/preferences.ts'
import { PrinterConnectionType } from '../../../core/printers.ts'
import { dataUploader } from '../../../event/sync/dataUploader.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { RowsPage } from '../../../settings/page/RowsPage.tsx'
import type { PageProps } from '../../../settings/registry.ts'
import { SettingsTabMenu } from '../../../ui/page/SettingsTabMenu.tsx'
import { ErrorSheet } from '../../../ui/sheet/ErrorSheet.tsx'
import { ManageQuenvar } from '../ManageQuenvar.ts'
import { BoxHandling, ModuleHandling } from './ConnectionHandling.tsx'
import type { HandlingSheet } from './HandlingSheets.tsx'
import { defaultRows, edits } from './rows.ts'
import { useBoxStatus, useMissingBox, useModuleStatus, useSystemPrinter } from './status.ts'

const tabs = [
  { value: 'printing_selector_none', label: 'SETTING_PRINTER_SELECTOR_NONE' },
  { value: 'printing_selector_print', label: 'SETTINGS_PRINTER_PRINT' },
  { value: 'printing_selector_quenvar', label: 'SETITNGS_PRINTER_QUENVAR' },
] as const

type Tab = (typeof tabs)[number]['value']

/** How the booth prints: not at all, on a printer of its own, or through the print box. */
export function Printer({ search, ...page }: PageProps) {
  const { t } = useTranslation()
  const tab = useTab()
  const hasBox = tab === 'printing_selector_quenvar'
  const box = useBoxStatus()
  const module = useModuleStatus(tab)
  const type = usePreferences().preferences?.printingSelectorPrintConnectionType
  const isSystem = tab === 'printing_selector_print' && type === PrinterConnectionType.ANDROID
  const system = useSystemPrinter(isSystem)
  const [isMissing, hideMissing] = useMissingBox()
  const [sheet, showSheet] = useState<HandlingSheet>()
  const openHandling = () => () => showSheet('handling')
  // Where the operator can't take a search back, it only points at its row.
  const [filters] = useState(hasBox && search?.key !== tab)

  return (
    <RowsPage
      {...page}
      {...(filters ? { search } : { enableBack: page.enableBack || !!search, highlight: search?.key })}
      enableSearch={hasBox}
      tab={tab}
      tabs={
        <SettingsTabMenu<Tab>
          menuItems={tabs.map(({ value, label }) => ({ value, label: t(label) }))}
          activeTab={tab}
          activeItemChanged={(next) => next !== tab && chooseTab(next)}
        />
      }
      withoutTree={hasBox ? defaultRows : []}
      edits={{
        ...edits,
        printing_selector_quenvar_connection_handling: openHandling,
        printing_selector_print_connection_handling: openHandling,
      }}
      context={hasBox ? box : isSystem ? system : module}
    >
      {hasBox ? <BoxHandling shown={sheet} show={showSheet} /> : <ModuleHandling shown={sheet} show={showSheet} />}
      <ErrorSheet text={t('SETTINGS_PRINTER_QUENVAR_BOX_NOT_FOUND')} show={isMissing} onClose={hideMissing} />
    </RowsPage>
  )
}

/** Whoever switches printing off, here or from afar, no longer needs the box. */
function useTab(): Tab {
  const { preferences } = usePreferences()
  const hasPrinter = preferences?.printingSelectorPrint && 'printing_selector_print'
  const tab = preferences?.printingSelectorQuenvar
    ? 'printing_selector_quenvar'
    : hasPrinter || 'printing_selector_none'
  useEffect(() => {
    if (tab === 'printing_selector_none') ManageQuenvar.shared.disconnectQuenvar()
  }, [tab])
  return tab
}

function chooseTab(tab: Tab) {
  if (tab === 'printing_selector_quenvar') sendLogEvent('quenvar_enabled')
  dataUploader(tabs.map(({ value }) => ({ key: value, val: value === tab })))
}
