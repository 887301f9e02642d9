// For tests of capture sessions. They replace `processing/start.ts`, and look at what it would have been given.
import { expect, vi } from 'vitest'
import { setSpeed } from '../core/clock.ts'
import { defaultPreferences, type Preferences, setPreferences } from '../core/preferences.ts'
import type { TemplateLayout } from '../core/records.ts'
import { externalFiles, write } from '../platform/files.ts'
import type { ProcessParams } from '../processing/params.ts'
import { startProcessing } from '../processing/start.ts'
import type { Stage } from '../session/stages.ts'
import { getSession } from '../session/start.ts'
import { getEntries } from '../shell/navigation.ts'
import type { Routes } from '../shell/screens.ts'

/** A strip with so many photos. */
export function makeLayout(numberOfPhotos: number): TemplateLayout {
  const photos = Array.from({ length: numberOfPhotos }, (_, photoId) => {
    return { photoId, centerX: 300, centerY: 200 + photoId * 400, width: 600, height: 400 }
  })
  return { width: 600, height: 1800, numberOfPhotos, photos, positionQR: [], version: 4 }
}

/** An event with these templates for photos. */
export async function serveTemplates(...layouts: readonly TemplateLayout[]) {
  const positioning = layouts.map((_, index) => `${externalFiles}/overlays/${index}.json`)
  await Promise.all(layouts.map((layout, index) => write(positioning[index] as string, JSON.stringify(layout))))
  const overlays = layouts.map((_, index) => `${externalFiles}/overlays/${index}.png`)
  const photoTemplateDesign = { ...defaultPreferences.photoTemplateDesign, overlays, positioning }
  setPreferences({ ...defaultPreferences, eventID: 1, eventToken: 'event', photoTemplateDesign } as Preferences)
}

/** The session on the screen. */
export const getCurrent = () => getSession((getEntries().at(-1)?.params as Routes['Session'] | undefined)?.run)
export const getStage = () => getCurrent()?.getState().stage

/** Waits for the session's stage, and stops the clock there: on a busy machine it would be over before anybody has looked. */
export async function stopAt(stage: Stage) {
  const look = () => getStage() === stage && setSpeed(0)
  look()
  const stopLooking = getCurrent()?.onChange(look)
  await expect.poll(getStage).toBe(stage)
  stopLooking?.()
}

export const handedOver = (): ProcessParams[] => vi.mocked(startProcessing).mock.calls.map(([params]) => params)
