/*
 * Holds the queue of notices for the main screen and hands out its first entry with the functions
 * that change it. Each focus looks at the machine and appends the greetings that `startAlerts`
 * picks, while `showAlert` puts its notice in front.
 */
import { useMemo, useState } from 'react'
import { readPreferences } from '../../../core/preferences.ts'
import { MMKV_LOW_RAM } from '../../../core/storageKeys.ts'
import { writeJson } from '../../../core/store.ts'
import { useFocusEffect } from '../../../shell/navigation.ts'
import type { Routes } from '../../../shell/screens.ts'
import { askForReview } from '../askForReview.ts'
import type { AlertName, Notices } from './alerts.ts'
import { lookAtMachine } from './findings.ts'
import { startAlerts } from './startAlerts.ts'

type Waiting = readonly { name: AlertName; detail?: string }[]

const without = (name: AlertName, waiting: Waiting) => waiting.filter((other) => other.name !== name)

/** The main screen's notices, one after the other: those of each coming to the screen, and before them what was asked for. */
export function useAlerts(params: Routes['Main']) {
  const [waiting, setWaiting] = useState<Waiting>([])
  const notices = useMemo<Notices>(
    () => ({
      // A name stands in the queue once at most: asked for again, it moves to the front with its
      // new detail.
      showAlert: (name, detail) => setWaiting((waiting) => [{ name, detail }, ...without(name, waiting)]),
      closeAlert: (name) => setWaiting((waiting) => without(name, waiting)),
    }),
    [],
  )

  useFocusEffect(() => {
    lookAtMachine().then((findings) => {
      const names = startAlerts(readPreferences(), params, findings)
      // Noted as soon as it is queued, so the next look finds `memoryTold` true.
      if (names.includes('lowMemory')) writeJson(MMKV_LOW_RAM, true)
      if (findings.permitted) askForReview()
      // The queue may have changed during the look, so duplicates are checked against its current
      // state.
      setWaiting((waiting) => [
        ...waiting,
        ...names.filter((name) => !waiting.some((other) => other.name === name)).map((name) => ({ name })),
      ])
    })
  })

  return { shown: waiting[0], notices }
}
