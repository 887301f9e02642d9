import { useState } from 'react'
import { useFocusEffect } from '../../app/navigation.ts'
import type { Routes } from '../../app/screens.ts'
import { readPreferences } from '../../core/preferences.ts'
import { MMKV_LOW_RAM } from '../../core/storageKeys.ts'
import { writeJson } from '../../core/store.ts'
import { useTapGuard } from '../../ui/useTapGuard.ts'
import { type AlertName, startAlerts } from './alerts.ts'
import { lookAtMachine } from './findings.ts'

/** The main screen's notices, one after the other: those of each coming to the screen, and those of its buttons. */
export function useAlerts(params: Routes['Main']) {
  const [waiting, setWaiting] = useState<readonly AlertName[]>([])
  const add = (names: readonly AlertName[]) => setWaiting((waiting) => [...new Set([...waiting, ...names])])
  // A double tap would close the next notice too, before anybody has read it.
  const guard = useTapGuard(500)

  useFocusEffect(() => {
    lookAtMachine().then((findings) => {
      const names = startAlerts(readPreferences(), params, findings)
      if (names.includes('lowMemory')) writeJson(MMKV_LOW_RAM, true)
      add(names)
    })
  })

  return {
    shown: waiting[0],
    showAlert: (name: AlertName) => add([name]),
    closeAlert: (name: AlertName) => guard(() => setWaiting((waiting) => waiting.filter((other) => other !== name))),
  }
}
