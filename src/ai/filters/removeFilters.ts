// What settings hold once some of the event's own styles are gone.
import { AICategory } from '../../core/internet/aiService.ts'
import type { Preferences } from '../../core/preferences.ts'
import type { WorkflowStyle } from '../../core/records.ts'
import { isSameId } from '../../core/values/texts.ts'
import { type Description, isAbout } from '../../event/aiScenes.ts'
import type { UploadedFileEntry } from '../../event/files/fileLists.ts'
import { readListSetting } from '../../event/lists.ts'
import type { FileRemoval } from '../../event/uploads/fileSettings.ts'
import { readName } from '../ownStyles.ts'

type Id = number | string

/** The settings of filters and compositions, also when they lose nothing, and those of clothes and backgrounds that do. */
export function removeFilters(styles: readonly WorkflowStyle[], preferences: Readonly<Preferences>): FileRemoval[] {
  const changes: FileRemoval[] = []
  /** Answers what stays. A setting that holds no list is left alone. */
  function keep<Entry>(key: string, isKept: (entry: Entry) => unknown, none: string | null = '[]') {
    const rest = readListSetting<Entry>(key, preferences)?.filter(isKept)
    if (rest) changes.push({ key, val: rest.length ? JSON.stringify(rest) : none })
    return rest
  }
  const keepFiles = (key: string, isKept: (id: Id) => unknown, none?: null | string) =>
    keep<UploadedFileEntry>(key, ({ id }) => isKept(id), none)

  /** The ids of their pictures, the first one of a composition. */
  const idsOf = (category: string) =>
    styles.flatMap((style) => (style.category === category ? (readName(style.preview).id ?? []) : []))

  const places = idsOf(AICategory.BACKGROUND)
  if (places.length) {
    const backgrounds = keepFiles('customize_filters_background', (id) => !includes(places, id), null)?.map(toId)
    const pairs =
      backgrounds &&
      keep<{ background: Id; mask: Id }>('customize_filters_background_relation', ({ background }) =>
        includes(backgrounds, background),
      )
    const masks = pairs?.map(({ mask }) => mask)
    if (masks) keepFiles('customize_filters_background_mask', (id) => includes(masks, id), null)
  }

  const clothes = idsOf(AICategory.CLOTHES)
  if (clothes.length) keepFiles('customize_filters_clothes', (id) => !includes(clothes, id), 'null')

  const filters = idsOf(AICategory.CUSTOM)
  keepFiles('customize_filters_custom_filter_files', (id) => !includes(filters, id))
  keep<Description>('customize_filters_custom_filter_prompts', ({ id }) => !includes(filters, id))

  const relation = 'customize_filters_custom_composition_relation'
  const compositions = readListSetting<Description>(relation, preferences) ?? []
  const gone = idsOf(AICategory.COMPOSITION).flatMap((id) => compositions.find((one) => isAbout(one, id)) ?? [])
  const rest = keep<Description>(relation, ({ id }) => !includes(gone.map(toId), id)) ?? []
  const isNamed = (by: readonly Description[], id: Id) => by.some((one) => isAbout(one, id))
  keepFiles('customize_filters_custom_composition_files', (id) => !isNamed(gone, id) || isNamed(rest, id))
  return changes
}

const toId = ({ id }: { id: Id }) => id

const includes = (ids: readonly Id[], id: Id) => ids.some((one) => isSameId(one, id))
