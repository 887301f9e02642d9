// The styles that an event offers: some of the AI service's, and those that work with pictures of its own.
import { AICategory, type AIFilters } from '../../../core/internet/aiService.ts'
import { getNameFromPath } from '../../../core/media/fileTypes.ts'
import type { Preferences } from '../../../core/preferences.ts'
import type { AIScene, WorkflowStyle } from '../../../core/records.ts'
import { readListField } from '../../../event/lists.ts'
import type { Message, TextKey } from '../../../i18n/i18n.ts'
import type { FileEntry } from '../../../platform/files.ts'
import { displayTitle } from '../../../ui/sheet/slots.ts'
import { customIdBackground, customIdCloth, customIdComposition, customIdFilter } from '../../workflows.ts'

export type StyleList = {
  /** The groups that have a style, by the styles' `category`. */
  tabs: { label: Message; value: string }[]
  styles: WorkflowStyle[]
}

type Id = number | string
type OwnStyle = Pick<WorkflowStyle, 'title' | 'preview'> & Partial<WorkflowStyle>
type Files = readonly Pick<FileEntry, 'path'>[]

type OwnGroup = {
  /** The service's style that does the work. */
  id: number
  category: string
  label: TextKey
  /** Its pictures, where nobody has described them. */
  field?: 'customizeFiltersClothes' | 'customizeFiltersBackground'
}

const ownGroups: readonly OwnGroup[] = [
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

/** The keys of an event's own styles begin after it, those of the service's are their ids. */
const LAST_ID = 10_000

/** A style whose picture is not among the files is left out. */
export function listStyles(
  { filters = [], categories = [] }: AIFilters,
  preferences: Readonly<Preferences>,
  files: Files,
  guests: 'solo' | 'group',
): StyleList {
  const suits = ({ allow_group }: WorkflowStyle) => guests === 'solo' || !!allow_group
  const selected = readListField<Id>(preferences, 'customizeFiltersBuiltInSelected').map(String)
  const builtIn = filters
    .filter((style) => style.visible && selected.includes(String(style.id)) && suits(style))
    .map((style) => ({ ...style, key: style.id }))
    .sort((one, other) => one.title.localeCompare(other.title))

  const own = ownGroups.flatMap(({ id, category, field }) => {
    const worker = filters.find((style) => style.id === id)
    const isOffered = !field || (worker && suits(worker))
    const found = field ? listUploads(preferences, field, files) : listDescribed(preferences, category, files)
    return isOffered ? found.map((style) => ({ id, category, name: '', visible: true, ...style })) : []
  })
  const styles = [...builtIn, ...own.map((style, index) => ({ ...style, key: LAST_ID + 1 + index }))]

  const tabs = [
    ...categories.map(({ id, name }) => ({ label: { text: name }, value: id })),
    ...ownGroups.map(({ label, category }) => ({ label, value: category })),
  ]
  return { styles, tabs: tabs.filter(({ value }) => styles.some(({ category }) => category === value)) }
}

const isSame = (one: Id | undefined, other: Id | undefined) => String(one) === String(other)

const toAddress = (path: string) => `file://${path}`

/** The booth names a file after its kind, its id and the name that it was uploaded with. */
function readName(path: string) {
  const [kind, id, ...name] = getNameFromPath(path).split('_')
  return { kind, id, name: name.join('_') }
}

/** Custom filters, or compositions. The pictures of a composition are one style. */
function listDescribed(preferences: Readonly<Preferences>, category: string, files: Files): OwnStyle[] {
  const scenes = readListField<AIScene>(preferences, 'photoAICustomFilters').flatMap((scene) => {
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
  return kind === category && name === preview && (file_id === undefined || isSame(file_id, id))
}

function listUploads(
  preferences: Readonly<Preferences>,
  field: NonNullable<OwnGroup['field']>,
  files: Files,
): OwnStyle[] {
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
  const pair = pairs.find(({ background }) => isSame(background, readName(path).id))
  return pair && filename[id.findLastIndex((mask) => isSame(mask, pair.mask))]
}
