// The designs that guests choose from, read from the event's files.
import { KalvionSessionType } from '../../core/enums.ts'
import {
  chooseTemplateFiles,
  getDesign,
  getEventFileURL,
  readBuiltIn,
  readLayout,
  type TemplateFiles,
} from '../../core/media/templates.ts'
import { type Preferences, readPreferences } from '../../core/preferences.ts'
import type { TemplateLayout } from '../../core/records.ts'
import { sessionTypes } from '../../core/sessionTypes.ts'
import { parseRecord } from '../../core/values/json.ts'
import { hasFreeTile } from '../../event/mosaicCells.ts'

const { photo, animatedgif, animatedVideoGif } = KalvionSessionType

export type OverlayListEntry = {
  /** The list that it belongs to, and its position there. */
  type: KalvionSessionType
  index: number
  templateID?: number | string
  /** Address of its frame; empty for none. */
  overlayURL: string
  /** What guests see of the frame: where they can change its texts, with examples. */
  shownURL: string
  template: TemplateLayout
  bg: string | null
  is4k: boolean
  /** Guests can change its texts. */
  captionsAvailable: boolean
  /** Its photos fill the free tiles of the mosaic. */
  isMosaic: boolean
}

/** Of each a session's guests choose one: a GIF's printed sheet has a design of its own. */
export const getDesigns = (preferences: Readonly<Preferences>, sessionType: KalvionSessionType) =>
  (sessionType === animatedVideoGif ? [animatedVideoGif, animatedgif] : [sessionType])
    .map((type) => ({ type, design: getDesign(preferences, type) }))
    .filter(({ design }) => design?.overlays.length)

/** Those that have something to choose. */
export const readLists = async (designs: ReturnType<typeof getDesigns>) =>
  (await Promise.all(designs.map(({ type }) => getOverlays(type)))).filter((entries) => entries.length > 0)

/** The event's designs for a session type. One whose layout can't be read is left out. */
export async function getOverlays(type: KalvionSessionType): Promise<OverlayListEntry[]> {
  const preferences = readPreferences()
  const entries = getDesign(preferences, type)?.overlays.map((_, index) => readEntry(preferences, type, index))
  return (await Promise.all(entries ?? [])).filter((entry) => entry !== undefined)
}

async function readEntry(
  preferences: Readonly<Preferences>,
  type: KalvionSessionType,
  index: number,
): Promise<OverlayListEntry | undefined> {
  const files = chooseTemplateFiles(preferences, type, index, index)
  const template = await readOwnLayout(type, files)
  if (!template || !(template.width > 0 && template.height > 0) || !Array.isArray(template.photos)) return undefined
  const { overlays = [], previewCaptions, templateID, is4k } = getDesign(preferences, type) ?? {}
  const addressOf = (file?: string) => (file ? getEventFileURL(preferences, file) : '')
  const overlayURL = addressOf(overlays[index])
  return {
    type,
    index,
    templateID: templateID?.[index],
    overlayURL,
    shownURL: (type === photo && addressOf(previewCaptions?.[index])) || overlayURL,
    template,
    bg: sessionTypes[type].isVideo ? null : files.background,
    is4k: !!is4k?.[index],
    // Of a GIF only the printed sheet gets the guests' words.
    captionsAvailable:
      preferences.showPersonalizeCaptions && !sessionTypes[type].isVideo && !!template.customTexts?.length,
    isMosaic: type === photo && index === findMosaicDesign(preferences),
  }
}

/** The file with the layout of a design, which not all have. */
export const layoutPath = (type: KalvionSessionType, { printable, template }: TemplateFiles) =>
  type === animatedgif ? printable : template

export function readOwnLayout(type: KalvionSessionType, files: TemplateFiles) {
  const path = layoutPath(type, files)
  return path ? readLayout(path) : readBuiltIn(files.builtIn)
}

/** Position of the design whose photos the mosaic still waits for; -1 for none. */
export function findMosaicDesign(preferences: Readonly<Preferences>) {
  const { mosaicLayoutOverlay, photoTemplateDesign } = preferences
  const id = hasFreeTile(preferences) && parseRecord<{ id?: unknown }>(mosaicLayoutOverlay)?.id
  return id ? photoTemplateDesign.templateID.findLastIndex((known) => String(known) === String(id)) : -1
}
