import type { Preferences } from '../../core/preferences.ts'
import { draw, repeat } from './draw.ts'
import { type Composition, canvasSize, isSingleStrip, isStripSheet, layers, stripPlaces } from './layers.ts'

export type FinishedPicture = {
  picture: HTMLCanvasElement
  /** It is a sheet with two strips. */
  isStrip: boolean
}

/** Makes the finished picture, in the template's size. Undefined when a photo can't be loaded. */
export async function compose(
  composition: Composition,
  preferences: Readonly<Preferences>,
): Promise<FinishedPicture | undefined> {
  const { template } = composition
  const drawn = await draw(canvasSize(template), layers(composition, preferences))
  if (!drawn) return undefined
  const picture = isSingleStrip(template, preferences) ? repeat(template, drawn, stripPlaces(template)) : drawn
  return { picture, isStrip: isStripSheet(template, preferences) }
}
