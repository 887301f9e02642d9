// What the printer page shows of its devices, and how it connects them anew.
import { useState } from 'react'
import { after, ofDevice } from '../../../core/clock.ts'
import { useEvent } from '../../../core/events.ts'
import { readPreferences, usePreferences } from '../../../core/preferences.ts'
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
