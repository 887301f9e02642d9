// What a tap does on the rows of the printer page.
import { readPreferences, updatePreferences } from '../../../core/preferences.ts'
import { PrinterConnectionType } from '../../../core/printers.ts'
import { type TextKey, t } from '../../../i18n/i18n.ts'
import { config } from '../../../platform/config.ts'
import { open } from '../../../platform/internet/links.ts'
import { type Edit, type Edits, set } from '../../../settings/page/editors.ts'
import { getValue } from '../../../settings/page/sections.ts'
import { chosenValue } from '../../../ui/sheet/selection.ts'
import type { NumberRow, SheetChoice } from '../../../ui/sheet/types.ts'
import { getAddress } from '../ManageQuenvar.ts'

/** The rows for the print box when the event has no settings tree. */
export const defaultRows = [
  'printing_selector_quenvar_auto_print',
  'printing_selector_quenvar_available_printers',
  'printing_selector_quenvar_automatic_paper_selection',
  'printing_selector_quenvar_paper_sizes',
  'printing_selector_quenvar_margin',
  'printing_selector_quenvar_padding',
]

/** Pixels at the edges of a print: the settings below the row, as numbers of one sheet. */
const edges =
  (title: TextKey, keys: readonly string[]): Edit =>
  ({ childs = [] }) => ({
    sheet: {
      numberInput: true,
      title: t(title),
      numberInputRows: childs.map((child) => ({
        key: child.key,
        typeTitle: child.title ?? '',
        value: toLength(getValue(child)),
        maxLength: 3,
      })),
    },
    save: (rows: readonly NumberRow[]) =>
      // Where the tree has none of them, nobody has seen what would be changed.
      rows.length ? keys.map((key) => ({ key, val: toLength(rows.findLast((row) => row.key === key)?.value) })) : [],
  })

const toLength = (value: unknown) => Math.abs(Number(value)) || 0

/** The printers stay at the box, so that one can be chosen again. */
const choosePrinter: Edit = (_, __, { printerSelected }) =>
  printerSelected
    ? () => updatePreferences({ printerSelected: null, printingAvailablePaperSizes: [] })
    : { page: 'printing_selector_quenvar_available_printers', title: t('SETTINGS_PRINTER_AVAILABLE_PRINTERS') }

const choosePaper: Edit = (row, _, now) => ({
  sheet: {
    scrollWheel: true,
    title: t('SETTINGS_PRINTER_AVAILABLE_CHOOSE_PAPERSIZE'),
    options: now.printingAvailablePaperSizes ?? [],
    value: now.printingSelectorQuenvarPaperSizes,
  },
  save: (size: string) => set(row, size),
})

const openAdministration: Edit = () => ({
  sheet: {
    alert: true,
    title: t('LEAVE_WARNING_TITLE'),
    value: t('LEAVE_WARNING_TEXT'),
    buttonText: t('OPEN_URL'),
    cancelText: t('BTN_CANCEL'),
  },
  save() {
    open(`http://${getAddress()}:${config.QUENVAR_ADMIN_PORT}`)
    return []
  },
})

const chooseType: Edit = (row, _, now) => ({
  sheet: {
    title: t('SETTINGS_PRINTER_CONNECTION_TYPE'),
    value: now.printingSelectorPrintConnectionType,
    options: [
      { value: PrinterConnectionType.NONE, label: t('SETTING_PRINTER_SELECTOR_NONE') },
      { value: PrinterConnectionType.WCM, label: t('SETTINGS_PRINTER_WCM') },
      { value: PrinterConnectionType.ANDROID, label: t('SETTINGS_PRINTER_ANDROID') },
    ],
  },
  save(result: SheetChoice) {
    const type = chosenValue(result)
    const before = readPreferences().printingSelectorPrintConnectionType
    if (!type) return []
    if (!before || type === before) return set(row, type)
    return [
      ...set(row, type),
      { key: 'printing_selector_print_connection_handling', val: 'auto' },
      { key: 'printing_selector_print_auto_print', val: false },
    ]
  },
})

const margin = 'printing_selector_quenvar_margin'

export const edits: Edits = {
  printing_quenvar_management: openAdministration,
  printing_selector_quenvar_available_printers: choosePrinter,
  printing_selector_quenvar_paper_sizes: choosePaper,
  [margin]: edges('SETTINGS_PRINTER_ADD_MARGIN', [
    `${margin}_top`,
    `${margin}_bottom`,
    `${margin}_left`,
    `${margin}_right`,
  ]),
  printing_selector_quenvar_padding: edges('SETTINGS_PRINTER_ADD_PADDING', [
    'printing_selector_quenvar_padding_leftright',
  ]),
  printing_selector_print_connection_type: chooseType,
}
