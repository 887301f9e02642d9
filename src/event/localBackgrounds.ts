// Backgrounds that operators have chosen on this booth, and that no setting can name.
import type { Preferences } from '../core/preferences.ts'
import { listNodes } from '../core/tree/settingsTree.ts'
import { getBackgrounds } from './backendEvent.ts'
import { withField } from './fields.ts'
import { readPaths } from './files/assets.ts'

type Event = Readonly<Preferences>

/** An event that was loaded again keeps them, as long as it has their files and its own choice is the same. */
export function withLocalBackgrounds(loaded: Preferences, now: Event): Preferences {
  const gallery = now.selectedPhotoFilters.backgroundGallery
  const own = readPaths(loaded, 'bg_background_files_user')
  const left = readPaths(now, 'bg_background_files_user').filter((path) => !own.includes(path))
  const stripBackgrounds = gallery.stripBackgrounds.filter((path) => !left.includes(path))
  const isLocal = stripBackgrounds.length > 0 || own.includes(gallery.selectedPath)
  if (!isLocal || describeChoice(loaded) !== describeChoice(now)) return loaded

  const selectedPath = left.includes(gallery.selectedPath) ? '' : gallery.selectedPath
  return withField(loaded, 'selectedPhotoFilters.backgroundGallery', {
    ...loaded.selectedPhotoFilters.backgroundGallery,
    selectedPath,
    stripBackgrounds,
  })
}

function describeChoice({ eventData }: Event) {
  const find = (wanted: string) => listNodes(eventData ?? []).find(({ key }) => key === wanted)?.value
  return JSON.stringify([getBackgrounds(find('bg_background_files_selected')), !!find('bg_define_strip_bg')])
}
