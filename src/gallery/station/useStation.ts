import { useEffect } from 'react'
import { useFromPreferences } from '../../core/preferences.ts'
import { notBuilt } from '../../platform/notBuilt.ts'

/**
 * What the main screen does for sharing stations: the booth that has one keeps its pages up to date and shows the station's
 * codes after a while, and a station joins the network of its booth.
 */
export function useStation() {
  const isNeeded = useFromPreferences(
    ({ activateDrovana, drovanaStationMode }) => activateDrovana || drovanaStationMode,
  )
  useEffect(() => {
    if (isNeeded) notBuilt('Sharing station')
  }, [isNeeded])
}
