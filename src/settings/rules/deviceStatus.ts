/*
 * Works out the status line below a settings row: a device's name or address, whether it counts as
 * active and, for some printer rows, how the attempt to connect goes. getStatus looks up the row's
 * key and hands the rule the stored preferences and what the page knows. A key without a rule
 * gives undefined, which means no line. Nothing is kept between calls, so the result is only as
 * fresh as the two arguments.
 */
import type { Preferences } from '../../core/preferences.ts'
import { PRINT_WCM_IP_WIRED, PRINT_WCM_IP_WIRELESS, PrinterConnectionType } from '../../core/printers.ts'
import { type TextKey, t } from '../../i18n/i18n.ts'
import type { DeviceStatusRow } from '../../ui/rows/DeviceStatusRow.tsx'
import type { RowContext } from './context.ts'

/**
 * Partial, because getStatus passes an empty object without a record: a rule has to cope with each
 * field missing.
 */
type Stored = Readonly<Partial<Preferences>>
type Status = Parameters<typeof DeviceStatusRow>[0]
type Rule = (stored: Stored, context: RowContext) => Status | undefined

/**
 * No list and an empty list both leave first undefined, and so no line. Of several controllers the
 * first is named.
 */
const controller: Rule = (_, { connectedDevices: [first] = [] }) => first && { value: first.name, isActive: true }

/**
 * A retry takes a callback and no attempt under way, so the row can't start a second one while the
 * first loads.
 */
const connecting = ({ loadingStatus, errorConnecting, retryConnection }: RowContext) => ({
  isLoading: loadingStatus,
  errorConnecting,
  allowRetry: !loadingStatus && !!retryConnection,
  onRetry: retryConnection,
})

/** Where the print box is looked for. */
function getPrintBoxAddress(stored: Stored) {
  const { mirrorBoothEnabled, printingSelectorQuenvarConnectionHandling: handling } = stored
  if (mirrorBoothEnabled) return '127.0.0.1'
  if (handling === 'manual') return stored.quenvarManualIp ?? ''
  if (handling !== 'auto' || !stored.quenvarAutoIp) return ''
  return `${stored.quenvarAutoIp} (${t('SETTING_PRINTER_PRINTING_AUTO').toLowerCase()})`
}

const modules = new Map<string, TextKey>([
  [PRINT_WCM_IP_WIRELESS, 'SETTINGS_PRINTER_WCM_WIRELESS'],
  [PRINT_WCM_IP_WIRED, 'SETTINGS_PRINTER_WCM_WIRED'],
])

/** By the key of the row. */
const rules: Record<string, Rule | undefined> = {
  mirror_booth_connect: (_, { solvaneStatus = '', solvaneError = false }) => ({
    value: solvaneStatus,
    isActive: solvaneError,
  }),
  bt_default_connect: controller,
  bt_achha_connect: controller,
  bt_chacktok_connect: controller,
  // A printer stays chosen while the box is away.
  printing_selector_quenvar_available_printers: ({ printerSelected, quenvarBoxConnected }) =>
    printerSelected ? { value: [printerSelected].flat().join(', '), isActive: !!quenvarBoxConnected } : undefined,
  printing_selector_quenvar_connection_handling: (stored, context) => ({
    value: getPrintBoxAddress(stored),
    isActive: !!stored.quenvarBoxConnected,
    ...connecting(context),
  }),
  printing_selector_print_connection_type: ({ printingSelectorPrintConnectionType: type }, context) => {
    const { printerName, printerReport: report, printerConnected } = context
    if (type !== PrinterConnectionType.ANDROID || !context.retryConnection) return undefined
    return {
      value: printerName ?? t('SETTINGS_PRINTER_ANDROID'),
      isActive: !!printerConnected,
      report,
      ...connecting(context),
    }
  },
  printing_selector_print_connection_handling: (stored, context) => {
    if (stored.printingSelectorPrintConnectionType !== PrinterConnectionType.WCM) return undefined
    const { printingWCMHost = '' } = stored
    // A host that isn't one of the module's own addresses is shown as it is stored.
    const name = modules.get(printingWCMHost)
    return { value: name ? t(name) : printingWCMHost, isActive: !!context.printerConnected, ...connecting(context) }
  },
}

/** The line below a row that says whether its device is connected. */
export const getStatus = (key: string, context: RowContext, preferences: Readonly<Preferences> | undefined) =>
  rules[key]?.(preferences ?? {}, context)
