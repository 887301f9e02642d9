// Files of the operator's own in the place of the television's animations. They never leave the device.
import { date } from '../../../core/clock.ts'
import { debugLog, deleteFile } from '../../../core/log/debugLog.ts'
import { readPreferences, updatePreferences } from '../../../core/preferences.ts'
import type { TextKey } from '../../../i18n/i18n.ts'
import type { PickedFile } from '../../../platform/filePicker.ts'
import { copy, remove } from '../../../platform/files.ts'
import { decodePicture } from '../../../ui/media/atHand.ts'
import { readAnimation } from '../../../ui/media/visible.ts'
import { animationFolder, slots, type TvAnimationSlot } from '../../animations/slots.ts'

/** What the operator may choose. Only an animation can count. */
export const typesOf = (slot: TvAnimationSlot) =>
  slot === 'countdown' ? ['application/json'] : ['image/*', 'application/json']

/** Plays a picked file from now on. Where that can't be, it answers why, and the slot stays as it is. */
export async function replaceAnimation(slot: TvAnimationSlot, { uri, name }: PickedFile): Promise<TextKey | undefined> {
  // Players know an animation by its ending, which drives of cameras and old systems write in capitals.
  const ending = name.slice(name.lastIndexOf('.') + 1).toLowerCase()
  const canPlay = ending === 'json' ? await readAnimation(uri) : (await decodePicture(uri)).naturalWidth > 0
  const path = `${animationFolder}/custom_anim_${date().getTime()}.${ending}`
  const copied = canPlay ? await copy(uri, path) : undefined
  remove(uri)
  if (!copied) return 'EXTERNAL_SCREEN_ANIMATION_BROKEN'
  if (!copied.ok) {
    debugLog(`The television's animation "${slot}" can't be replaced: ${copied.reason}`)
    return 'UPLOADING_FILE_ERROR'
  }
  updatePreferences({ [slots[slot].own]: path })
  return undefined
}

/** Plays the animation again that comes with the booth. */
export function resetAnimation(slot: TvAnimationSlot) {
  const { own } = slots[slot]
  const before = readPreferences()[own]
  updatePreferences({ [own]: '' })
  if (before) deleteFile(before)
}
