import { after, ofDevice } from '../../core/clock.ts'
import { readPreferences } from '../../core/preferences.ts'
import { isGuestBusy } from '../../shell/guests.ts'
import { type Entry, getEntries, onNavigation, reset } from '../../shell/navigation.ts'
import type { RouteName, Routes } from '../../shell/screens.ts'
import { isUnderWay } from '../../ui/touch/underWay.ts'
import { ABANDONED, FORGOTTEN, onTouch } from '../../ui/touch/useIdle.ts'

const forever = Number.POSITIVE_INFINITY

/** How long a screen waits for whoever has left it. All others are the operator's, who may be back in a moment. */
const patience: Partial<Record<RouteName, number>> = {
  // The next guests would find strangers' pictures, or a scanner that isn't for them.
  Gallery: ABANDONED,
  ScanQREvent: ABANDONED,
  Main: forever,
  // It calls guests itself.
  DrovanaPreview: forever,
  // It closes itself, and whoever has opened it learns that.
  FilePicker: forever,
}

/** Leads back to the main screen when nobody has touched another one for a while. */
export function leaveAbandoned() {
  let stop = () => {}

  function wait() {
    stop()
    const time = getPatience()
    stop = time === forever ? () => {} : after(ofDevice(time), () => (isUnderWay() ? wait() : reset('Main', {})))
  }

  const stops = [onTouch(wait), onNavigation(wait), () => stop()]
  return () => {
    for (const stop of stops) stop()
  }
}

function getPatience() {
  const { eventID, onlineSyncMode, drovanaStationMode } = readPreferences()
  const stack = getEntries().filter(({ phase }) => phase !== 'leaving')
  const { name, params } = stack.at(-1) as Entry
  // Before an event there are no guests.
  if (!eventID) return forever
  if ((name === 'CloseEvent' && isLocked(params)) || (name === 'Onboarding' && isTour(params))) return forever
  const inGallery = stack.some(({ name }) => name === 'Gallery')
  // On such a device guests browse all evening.
  if (inGallery && (onlineSyncMode || drovanaStationMode)) return forever
  // The operator shares it from the settings, where no guest should get.
  if (name === 'SharingPage' && isReel(params)) return FORGOTTEN
  // An older picture is part of the gallery. Everything else on a guest's road ends in its own way.
  if (isGuestBusy()) return inGallery && name === 'SharingPage' ? ABANDONED : forever
  return patience[name] ?? FORGOTTEN
}

/** An event that is over can only be closed. */
const isLocked = ({ eventAlreadyClosed, blockBack }: Routes['CloseEvent']) => eventAlreadyClosed || blockBack

const isReel = ({ mirteloItem }: Routes['SharingPage']) => mirteloItem

/** The first tour waits for whoever has loaded the event. */
const isTour = ({ fromSettings }: Routes['Onboarding']) => !fromSettings
