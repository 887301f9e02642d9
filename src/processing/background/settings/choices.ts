// What the taps and sheets on the page of backgrounds change.
import { getNameFromPath } from '../../../core/media/fileTypes.ts'
import type { UploadedFileEntry } from '../../../event/files/fileLists.ts'
import type { SettingChange } from '../../../event/sync/applyChanges.ts'
import type { TextKey } from '../../../i18n/i18n.ts'
import type { Gallery } from '../chosenBackgrounds.ts'

/** The backend is told of the changed settings. What is in `own` stays on this booth: paths of its files. */
export type Choice = { changes: readonly SettingChange[]; own?: Partial<Gallery> }

type Row = { text: TextKey; key: string }

/** At most one of them is on. */
const exclusive = {
  random: { text: 'BACKGROUND_GALLERY_RANDOM', key: 'bg_random' },
  randomFixed: { text: 'BACKGROUND_GALLERY_RANDOM_FIXED', key: 'bg_random_fixed' },
  selectInSession: { text: 'BACKGROUND_GALLERY_SESSION_SELECTION', key: 'bg_default_bg' },
  selectOnceInSession: { text: 'BACKGROUND_GALLERY_SESSION_SELECTION_ONCE', key: 'bg_default_same_bg' },
  stripBackgrounds: { text: 'PHOTO_DEFINE_STRIP_BG', key: 'bg_define_strip_bg' },
} as const satisfies Record<string, Row>

/** In the order of the sheet. */
export const backgroundOptions = {
  ...exclusive,
  transparentBg: { text: 'BACKGROUND_GALLERY_TRANSPARENT', key: 'bg_transparent' },
  customOnly: { text: 'BACKGROUND_GALLERY_CUSTOM_ONLY', key: 'bg_custom_files' },
  onlineRemove: { text: 'BACKGROUND_GALLERY_REMOVE_ONLINE', key: 'bg_remove_in_cloud' },
} as const satisfies Record<string, Row>

export type BackgroundOption = keyof typeof backgroundOptions

/** In the order in which the backend is told of them. */
const allOptions: BackgroundOption[] = [
  'customOnly',
  ...(Object.keys(exclusive) as (keyof typeof exclusive)[]),
  'onlineRemove',
  'transparentBg',
]
export const isExclusive = (option: BackgroundOption) => option in exclusive
const toggle = (option: BackgroundOption, val: boolean) => ({ key: backgroundOptions[option].key, val })

const selected = 'bg_background_files_selected'
const noStrip: SettingChange = { key: exclusive.stripBackgrounds.key, val: [] }

/**
 * One background for all photos, or an empty path for none. What would win over it is switched off. The backend only knows
 * the pictures on offer.
 */
export function selectBackground(
  { random, randomFixed, stripBackgrounds }: Gallery,
  path: string,
  isCustom: boolean,
  offered: readonly UploadedFileEntry[],
): Choice {
  const notRandom = [toggle('random', false), toggle('randomFixed', false)]
  const others = stripBackgrounds.length > 0 ? [noStrip] : []
  if (isCustom)
    return { changes: [...(random || randomFixed ? notRandom : []), ...others], own: { selectedPath: path } }

  const name = getNameFromPath(path).replace('.png', '')
  const file = offered.find(({ filename }) => filename === name)
  if (path && !file) return { changes: [] }
  const val = file ? JSON.stringify([{ id: file.id, filename: file.filename }]) : ''
  return { changes: [{ key: selected, val }, ...notRandom, ...others] }
}

/** Switches off what would win over the backgrounds of a strip, or ask guests in vain. */
export const preferStrip = (gallery: Gallery) =>
  (['random', 'randomFixed', 'selectInSession', 'selectOnceInSession'] as const)
    .filter((option) => gallery[option])
    .map((option) => toggle(option, false))

/** Adds a background to those of a strip with so many photos, or takes it out again. */
export function selectForStrip(gallery: Gallery, path: string, photos: number): Choice {
  const chosen = gallery.stripBackgrounds
  if (chosen.includes(path)) return { changes: [], own: { stripBackgrounds: chosen.filter((one) => one !== path) } }
  if (chosen.length >= photos) return { changes: [] }
  return { changes: preferStrip(gallery), own: { stripBackgrounds: [...chosen, path] } }
}

export type RandomChoice = 'random' | 'randomFixed' | 'none'

/** A new background for each photo, one for all photos of a session, or none that is drawn. */
export function saveRandom(choice: RandomChoice): SettingChange[] {
  const changes = [toggle('randomFixed', choice === 'randomFixed'), toggle('random', choice === 'random')]
  if (choice === 'none') return changes
  return [
    ...changes,
    { key: selected, val: '' },
    toggle('selectInSession', false),
    toggle('selectOnceInSession', false),
  ]
}

export const loadBackgroundOptions = (gallery: Gallery) =>
  allOptions.filter((option) => (option === 'stripBackgrounds' ? gallery[option].length > 0 : gallery[option]))

/** What is ticked after a tap on one of the options of which only one can be on. */
export const updateBackgroundOptions = (tapped: BackgroundOption, ticked: readonly BackgroundOption[]) => [
  ...ticked.filter((option) => !isExclusive(option)),
  ...(ticked.includes(tapped) ? [] : [tapped]),
]

/** The backgrounds of a strip are chosen elsewhere: they can only be given up here. */
export function saveBackgroundOptions(ticked: readonly BackgroundOption[], gallery: Gallery): SettingChange[] {
  const hasStrip = gallery.stripBackgrounds.length > 0
  const keepsStrip = hasStrip && ticked.includes('stripBackgrounds')
  const changes = allOptions.flatMap((option) => {
    if (option === 'stripBackgrounds') return keepsStrip ? [] : [noStrip]
    // Guests would choose in vain. A strip that is ticked beside that was ticked last.
    const isVain = keepsStrip && (option === 'selectInSession' || option === 'selectOnceInSession')
    return [toggle(option, ticked.includes(option) && !isVain)]
  })
  const isRandom = ticked.includes('random') || ticked.includes('randomFixed')
  // The backend names the backgrounds of its own strips there, and the first would be left for all photos.
  const endsStrip = hasStrip && !keepsStrip && !gallery.selectedPath
  return isRandom || endsStrip ? [...changes, { key: selected, val: '' }] : changes
}
