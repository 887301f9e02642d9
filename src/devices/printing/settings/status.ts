// What the printer page shows of its devices, and how it connects them anew.
import { useEffect, useState } from 'react'
import { after, ofDevice } from '../../../core/clock.ts'
import { useEvent } from '../../../core/events.ts'
import { readPreferences, usePreferences } from '../../../core/preferences.ts'
import { type TextKey, t } from '../../../i18n/i18n.ts'
import { findSystemPrinter, resumeSystemPrinter, type SystemPrinter } from '../../../platform/devices/printing.ts'
import type { RowContext } from '../../../settings/rules/context.ts'
import { ManageQuenvar, useQuenvar } from '../ManageQuenvar.ts'
import { checkSFTPHost } from '../printerModule.ts'

/** The print box needs a moment between two connections. */
const PAUSE = 1000

export function useBoxStatus(): RowContext {
  const { preferences } = usePreferences()
  const [isPausing, setPausing] = useState(false)
  const isConnecting = useQuenvar('loading')

  function retryConnection() {
    ManageQuenvar.shared.hangUp()
    setPausing(true)
    // Also when the operator has left the page by then.
    after(ofDevice(PAUSE), () => {
      setPausing(false)
      if (readPreferences().printingSelectorQuenvar) ManageQuenvar.shared.connect()
    })
  }

  return {
    printerConnected: !!preferences?.printerSelected,
    paperSizes: preferences?.printingAvailablePaperSizes ?? [],
    loadingStatus: isPausing || isConnecting,
    errorConnecting: useQuenvar('error'),
    retryConnection,
  }
}

/** Whether to say that nobody answers at the box's address. */
export function useMissingBox() {
  const [isMissing, setMissing] = useState(false)
  useEvent('manageErrorBoxEvent', setMissing)
  return [isMissing, () => setMissing(false)] as const
}

/** Nothing is known of the printer's module until the operator has it tested, nor once its address or the tab has changed. */
export function useModuleStatus(tab: string): RowContext {
  const { preferences } = usePreferences()
  const host = preferences?.printingWCMHost ?? ''
  const [test, setTest] = useState<{ host: string; tab: string; works?: boolean }>()
  if (test && (test.host !== host || test.tab !== tab)) setTest(undefined)

  async function retryConnection() {
    const begun = { host, tab }
    setTest(begun)
    const works = await checkSFTPHost(host)
    setTest((latest) => (latest === begun ? { ...begun, works } : latest))
  }

  return {
    printerConnected: test?.works,
    loadingStatus: !!test && test.works === undefined,
    errorConnecting: test?.works === false,
    retryConnection,
  }
}

/** The system is asked when the operator comes, and again on request, which has a printer that stopped go on. */
export function useSystemPrinter(isChosen: boolean): RowContext {
  const [isAsked, setAsked] = useState(true)
  const [printer, setPrinter] = useState<SystemPrinter>()

  async function ask(system: () => Promise<SystemPrinter | undefined>) {
    setAsked(true)
    setPrinter(await system())
    setAsked(false)
  }
  useEffect(() => {
    if (isChosen) ask(findSystemPrinter)
  }, [isChosen])

  const problem = findProblem(printer)
  return {
    printerName: printer?.name,
    printerReport: problem ?? t(printer?.state === 'printing' ? 'SETTING_PRINTER_PRINTING' : 'SETTING_PRINTER_READY'),
    printerConnected: !problem,
    loadingStatus: isAsked,
    errorConnecting: !isAsked && !!problem,
    retryConnection: () => ask(resumeSystemPrinter),
  }
}

/** What the printing system says, or the printer in its own words. */
const problems: [words: RegExp, problem: TextKey][] = [
  [/media-(empty|needed)|paper end/i, 'SETTING_PRINTER_NO_PAPER'],
  [/(supply|toner)-empty|ribbon end/i, 'SETTING_PRINTER_NO_INK'],
  [/\bjam/i, 'SETTING_PRINTER_JAM'],
  [/(cover|door|interlock)[- ]open/i, 'SETTING_PRINTER_OPEN'],
  [/offline|shutdown|not exist|unreachable|not responding|become available|unable to locate/i, 'SETTING_PRINTER_OFF'],
]

/** In an operator's words. */
function findProblem(printer: SystemPrinter | undefined) {
  if (!printer) return t('SETTING_PRINTER_NO_PRINTER')
  const { state, isLocked, reasons, message } = printer
  // What it said of its last print may have been mended since.
  if (state === 'idle') return undefined
  if (isLocked) return t('SETTING_PRINTER_LOCKED')
  const said = `${reasons.join(' ')} ${message}`
  const known = problems.find(([words]) => words.test(said))
  if (known) return t(known[1])
  if (state === 'printing') return undefined
  return t('SETTING_PRINTER_STOPPED') + (message && ` (${message})`)
}
