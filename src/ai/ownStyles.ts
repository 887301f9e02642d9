// The styles that an event's operator has made or added. Each works with pictures of the event.
import { AICategory } from '../core/internet/aiService.ts'
import { getNameFromPath } from '../core/media/fileTypes.ts'
import type { Preferences } from '../core/preferences.ts'
import type { AIScene, WorkflowStyle } from '../core/records.ts'
import { isSameId } from '../core/values/texts.ts'
import { readListField } from '../event/lists.ts'
import type { TextKey } from '../i18n/i18n.ts'
import type { FileEntry } from '../platform/files.ts'
import { displayTitle } from '../ui/sheet/slots.ts'
import { customIdBackground, customIdCloth, customIdComposition, customIdFilter } from './workflows.ts'

type Id = number | string
type Files = readonly Pick<FileEntry, 'path'>[]

type OwnGroup = {
  /** The service's style that does the work. */
  id: number
  category: string
  label: TextKey
  /** Its pictures, where nobody has described them. */
  field?: 'customizeFiltersClothes' | 'customizeFiltersBackground'
}

export const ownGroups: readonly OwnGroup[] = [
  { id: customIdComposition, category: AICategory.COMPOSITION, label: 'SETTINGS_AI_COMPOSITIONS' },
  { id: customIdFilter, category: AICategory.CUSTOM, label: 'PHOTO_EFFECT_CUSTOM' },
  {
    id: customIdCloth,
    category: AICategory.CLOTHES,
    label: 'SESSION_AI_STYLE_CLOTHES',
    field: 'customizeFiltersClothes',
  },
  {
    id: customIdBackground,
    category: AICategory.BACKGROUND,
    label: 'SESSION_AI_STYLE_BACKGROUND',
    field: 'customizeFiltersBackground',
  },
]

/** The styles of a group. One whose picture is not among the files is left out. */
export function listOwnStyles(
  { id, category, field }: OwnGroup,
  preferences: Readonly<Preferences>,
  files: Files,
): WorkflowStyle[] {
  const found = field ? listUploads(preferences, field, files) : listDescribed(preferences, category, files)
  return found.map((style) => ({ id, category, name: '', visible: true, ...style }))
}

type Found = Pick<WorkflowStyle, 'title' | 'preview'> & Partial<WorkflowStyle>

const toAddress = (path: string) => `file://${path}`

/** The booth names a file after its kind, its id and the name that it was uploaded with. */
export function readName(path: string) {
  const [kind, id, ...name] = getNameFromPath(path).split('_')
  return { kind, id, name: name.join('_') }
}

/** Custom filters, or compositions. The pictures of a composition are one style. */
function listDescribed({ photoAICustomFilters }: Readonly<Preferences>, category: string, files: Files): Found[] {
  const scenes = (photoAICustomFilters ?? []).flatMap((scene) => {
    const file = scene.category === category && files.find(({ path }) => isPictureOf(scene, path))
    return file ? { ...scene, preview: toAddress(file.path) } : []
  })
  return scenes.flatMap(({ name: title, preview, prompt, seed, composition_id: composition }, index) => {
    if (!composition) return { title, preview, prompt, seed }
    const pictures = scenes.filter(({ composition_id }) => composition_id === composition)
    const isFirst = pictures[0] === scenes[index]
    return isFirst ? { title, preview, prompt, seed, compositions: pictures.map(({ preview }) => preview) } : []
  })
}

/** Several files may have one name. Where the scene doesn't tell the id, the first one has to do. */
function isPictureOf({ category, preview, file_id }: AIScene, path: string) {
  const { kind, id, name } = readName(path)
  return kind === category && name === preview && (file_id === undefined || isSameId(file_id, id))
}

function listUploads(preferences: Readonly<Preferences>, field: NonNullable<OwnGroup['field']>, files: Files): Found[] {
  const isThere = (path: string) => files.some((file) => file.path === path)
  return (preferences[field]?.filename ?? []).filter(isThere).map((path) => {
    const mask = findMask(preferences, path)
    return {
      title: displayTitle(readName(path).name.replace(/\.[^.]+$/, '')),
      preview: toAddress(path),
      ...(mask && isThere(mask) && { mask: toAddress(mask) }),
    }
  })
}

/** Where guests go into a background. */
function findMask(preferences: Readonly<Preferences>, path: string) {
  const { id = [], filename = [] } = preferences.customizeFiltersBackgroundMask ?? {}
  const pairs = readListField<{ background: Id; mask: Id }>(preferences, 'customizeFiltersBackgroundRelation')
  const pair = pairs.find(({ background }) => isSameId(background, readName(path).id))
  return pair && filename[id.findLastIndex((mask) => isSameId(mask, pair.mask))]
}
