// The mosaic's artwork in the size of the wall. It takes a second to make, and serves all guests.
import type { Size } from '../../core/media/boxes.ts'
import type { Preferences } from '../../core/preferences.ts'
import { exists, externalCache, findEntry, makeFolder, remove } from '../../platform/files.ts'
import { generateBackgroundImageCustom, generateBackgroundImageFit } from './artwork.ts'

const folder = `${externalCache}/mosaic`
/** The newest one, and all that it depends on. */
let fitted = { of: '', path: '' }

/** Answers its path; undefined when there is none, or it can't be read. `scale` is that of the wall. */
export async function fitArtwork(wall: Size, scale: number, preferences: Readonly<Preferences>) {
  const { mosaicLayoutArtworkFile: artwork, mosaicLayoutFitImage: fills } = preferences
  if (!artwork) return undefined
  const placing = {
    canvasWidth: wall.width,
    canvasHeight: wall.height,
    imageWidth: (wall.width * preferences.mosaicLayoutPositioningWidth) / 100,
    imageHeight: (wall.height * preferences.mosaicLayoutPositioningHeight) / 100,
    x: preferences.mosaicLayoutPositioningX * scale,
    y: preferences.mosaicLayoutPositioningY * scale,
  }
  // Another file may have taken the place of the one before.
  const of = JSON.stringify([await findEntry(artwork), fills, placing])
  if (fitted.of === of && (await exists(fitted.path))) return fitted.path

  await makeFolder(folder)
  const path = `${folder}/${crypto.randomUUID()}.jpg`
  const isFitted = await (fills
    ? generateBackgroundImageFit(artwork, path, wall)
    : generateBackgroundImageCustom(artwork, path, placing))
  if (!isFitted) return undefined
  if (fitted.path) remove(fitted.path)
  fitted = { of, path }
  return path
}
