// Which template a session is laid out by. Without a readable file of the event's own, a built-in one serves.
import { assetPath, externalFiles, read } from '../../platform/files.ts'
import { getExperience } from '../booths.ts'
import { KalvionSessionType } from '../enums.ts'
import type { Preferences } from '../preferences.ts'
import type { TemplateDesign, TemplateLayout } from '../records.ts'
import { sessionTypes } from '../sessionTypes.ts'
import { parseRecord } from '../values/json.ts'

export interface TemplateAndOverlay {
  /** Null until it is loaded. */
  template: TemplateLayout | null
  /** The sheet that an animated GIF is printed on. */
  templatePrintableGif?: TemplateLayout
  /** Address of the picture behind the photos: "file://" and its path. */
  backgroundURL: string | null
}

const isGif = (type: KalvionSessionType) =>
  type === KalvionSessionType.animatedgif || type === KalvionSessionType.animatedVideoGif

/** The event's templates for a session type. */
export const getDesign = (preferences: Readonly<Preferences>, type: KalvionSessionType): TemplateDesign | undefined => {
  const { templates } = sessionTypes[type]
  return templates ? preferences[templates.design] : undefined
}

/** Events of the older backend name files in their own folder, except for those that operators have added here. */
export const isInEventFolder = ({ eventToken }: Readonly<Preferences>, entry: string) =>
  !eventToken && !entry.startsWith(`${externalFiles}/`)

/** Address of a file of the event. */
export const getEventFileURL = (preferences: Readonly<Preferences>, entry: string) =>
  `file://${isInEventFolder(preferences, entry) ? `${externalFiles}/event/${preferences.folderName}/` : ''}${entry}`

/** One entry of a design's list; events of the older backend have a text in its place. */
const pick = (list: string[] | string | undefined, index: number | undefined) =>
  (typeof list === 'string' ? list : index === undefined ? undefined : list?.[index]) || undefined

export type TemplateFiles = { builtIn: string; template?: string; printable?: string; background: string | null }

/** The files of a template, by its position in the session type's design. What is missing there has no path. */
export function chooseTemplateFiles(
  preferences: Readonly<Preferences>,
  type: KalvionSessionType,
  index?: number,
  printableIndex?: number,
): TemplateFiles {
  const { photoBurstPhotoTemplateDesign: printable, photoBurstVideoTemplateDesign: animated } = preferences
  const design = getDesign(preferences, type)
  const selectedId = preferences[sessionTypes[type].templates?.selectedId ?? 'selectedPhotoTemplateID']
  const background = chooseBackground(preferences, type, index, printableIndex)
  const files = {
    builtIn: selectedId,
    background: background ? getEventFileURL(preferences, background) : null,
  }
  const pickLayout = (list: TemplateDesign['positioning'], index?: number) => {
    const path = pick(list, index)
    return path && !isInEventFolder(preferences, path) ? path : undefined
  }
  if (!isGif(type)) {
    const template = pickLayout(design?.positioning, index ?? (design?.positioning?.length ?? 0) - 1)
    if (template || selectedId !== 'CustomTemplate') return { ...files, template }
    const own = pick(design?.positioning, 0)
    return { ...files, builtIn: 'PhotoTemplate_1', template: own && getEventFileURL(preferences, own) }
  }
  const sheet = printableIndex !== undefined && printableIndex >= 0 ? printableIndex : index
  return {
    ...files,
    template: pickLayout(animated.positioning, index),
    printable: printable.overlays.length
      ? pickLayout(printable.positioning, sheet ?? printable.overlays.length - 1)
      : undefined,
  }
}

function chooseBackground(
  preferences: Readonly<Preferences>,
  type: KalvionSessionType,
  index = 0,
  printableIndex?: number,
) {
  const { backgroundURL, overlays } = preferences.photoBurstPhotoTemplateDesign
  switch (type) {
    case KalvionSessionType.photo:
    case KalvionSessionType.photoAI:
      return pick(getDesign(preferences, type)?.backgroundURL, index)
    case KalvionSessionType.animatedgif:
      return pick(backgroundURL, printableIndex ?? index)
    case KalvionSessionType.animatedVideoGif:
      if (overlays.length === 0) return undefined
      return pick(backgroundURL, printableIndex !== undefined && printableIndex >= 0 ? printableIndex : index)
    default:
      return undefined
  }
}

/** The template at a position of the session type's design: without one the newest, with -1 the built-in one. */
export async function loadTemplateAndOverlay(
  preferences: Readonly<Preferences>,
  type: KalvionSessionType,
  index?: number,
  printableIndex?: number,
): Promise<TemplateAndOverlay> {
  const experience = getExperience(preferences)
  if (experience) return { template: experience.template ?? null, backgroundURL: null }
  const files = chooseTemplateFiles(preferences, type, index, printableIndex)
  const [own, templatePrintableGif] = await Promise.all([readLayout(files.template), readLayout(files.printable)])
  const template = own && isGif(type) ? animate(own, templatePrintableGif) : own
  return {
    template: template ?? (await readBuiltIn(files.builtIn)) ?? null,
    templatePrintableGif,
    backgroundURL: files.background,
  }
}

/** Each photo of the printed sheet fills a whole frame of the GIF. */
function animate(template: TemplateLayout, printable?: TemplateLayout): TemplateLayout {
  const { width, height } = template
  const frame = { width, height, centerX: 0, centerY: 0 }
  if (!printable) return { ...template, photos: [frame] }
  const { numberOfPhotos, photos } = printable
  return { ...template, numberOfPhotos, photos: photos.map((photo) => ({ ...photo, ...frame })) }
}

export async function readLayout(path?: string): Promise<TemplateLayout | undefined> {
  const layout = path && parseRecord<TemplateLayout>(await read(path))
  // Those of videos need no photos.
  return layout ? { ...layout, photos: layout.photos ?? [] } : undefined
}

/** Old events name layouts that no longer exist: the first of the same kind takes their place. */
export const readBuiltIn = async (id: string) =>
  (await readLayout(assetPath(`art/templates/${id}.json`))) ??
  (await readLayout(assetPath(`art/templates/${id.replace(/\d+$/, '1')}.json`)))
