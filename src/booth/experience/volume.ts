// How loud the experience booth is. Guests set it beside the experiences.
import { EXP_BOOTH_VOLUME } from '../../core/storageKeys.ts'
import { storageGet, storageSet, useText } from '../../core/store.ts'
import type { IconName } from '../../ui/Icon.tsx'

const full = 1

/** From 0 to 1. */
export const readVolume = () => toVolume(storageGet(EXP_BOOTH_VOLUME))
/**
 * Renders anew when the stored text changes, which readVolume can't do.
 */
export const useVolume = () => toVolume(useText(EXP_BOOTH_VOLUME))
export const storeVolume = (volume: number) => storageSet(EXP_BOOTH_VOLUME, String(volume))

/**
 * A missing or unreadable text gives NaN, which fails both comparisons, so the volume is full. So
 * it is for "1.5" or "-1", while "0" stays silent.
 */
function toVolume(text = '') {
  const volume = Number.parseFloat(text)
  return volume >= 0 && volume <= full ? volume : full
}

/**
 * The limits belong to the step below: 0.66 is still medium and 0.33 low.
 */
export function volumeIcon(volume: number): IconName {
  if (volume > 0.66) return 'sound_on'
  if (volume > 0.33) return 'sound_medium'
  return volume > 0 ? 'sound_low' : 'sound_off'
}
