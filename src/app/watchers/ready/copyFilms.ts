/*
 * Gathers the films of the open event and hands their files to keepCopies, both when a watched
 * preference changes and when a video file is replaced. Each run hands over the whole list, which
 * is empty without an event.
 */
import { brandingFile } from '../../../branding/backgrounds/chooseBackground.ts'
import { isVideo } from '../../../core/media/fileTypes.ts'
import { type Preferences, readPreferences } from '../../../core/preferences.ts'
import { toCamel } from '../../../core/values/texts.ts'
import { watchPreferences } from '../../../core/watchPreferences.ts'
import { filmSettings, getFilms } from '../../../event/files/films.ts'
import { onReplacement } from '../../../platform/files.ts'
import { keepCopies } from '../../../ui/media/filmCopies.ts'

/** Makes the event's films playable before a guest comes to them. */
export function copyFilms() {
  const copy = () => {
    const preferences = readPreferences()
    const films = preferences.eventID === null ? [] : getFilms(preferences)
    keepCopies(films.map((film) => brandingFile(preferences, film)))
  }
  const fields = ['eventID', ...filmSettings.map((key) => toCamel(key) as keyof Preferences)] as const
  // A file can be replaced while all preferences stay the same, so this needs a trigger of its
  // own. Other files than videos are passed over.
  const stops = [watchPreferences(fields, copy), onReplacement((path) => isVideo(path) && copy())]
  return () => {
    for (const stop of stops) stop()
  }
}
