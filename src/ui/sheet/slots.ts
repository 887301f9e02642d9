// What each slot of the file uploader shows and does.
import { decodeFileName } from '../../core/values/texts.ts'
import type { UploaderType, UploadSlot } from './types.ts'

/** The media types that the file window offers for each kind; nothing for any file. */
export function acceptedTypes(kind: UploaderType | undefined): readonly string[] | undefined {
  if (typeof kind !== 'string') return kind
  return { audio: ['audio/*'], lottie: ['application/json'], video: ['video/*'], photo: ['image/*'] }[kind]
}

/** Slots are filled in order, unless they have titles. */
export function slotState(files: readonly UploadSlot[], slot: number, titled: boolean) {
  const file = files[slot]
  const free = !file && slot === files.length
  return {
    filled: Boolean(file?.name),
    removable: Boolean(file?.uri),
    /** A tap chooses a file. */
    open: titled || free,
    dimmed: slot > 0 && !file && !free && !titled,
  }
}

/** A file's name as the operator knows it, without what the booth put before it. */
export function displayTitle(name: string) {
  const marks = ['Jukebox', 'video-', 'slomo-', 'animatedvideogif-', 'boomerang-']
  const title = marks.reduce((rest, mark) => rest.replace(mark, ''), name)
  try {
    return decodeFileName(title)
  } catch {
    // A "%" of its own begins no code. Those that `encodeFileName` has made are still there.
    return title.replace(/%(2[0-9A]|3B)/g, decodeURIComponent)
  }
}
