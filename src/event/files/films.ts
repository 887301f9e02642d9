// Films that operators have chosen for screens. Those of video effects are none: only FFmpeg reads them.
import { isVideo } from '../../core/media/fileTypes.ts'
import type { Preferences } from '../../core/preferences.ts'
import { defaultTree } from '../../core/tree/defaultTree.ts'
import { listNodes } from '../../core/tree/settingsTree.ts'
import { readPaths } from './assets.ts'

const takesFilms = (types: unknown) => Array.isArray(types) && types.includes('video/quicktime')

const nodes = listNodes(defaultTree)
  .filter(({ key, detail }) => takesFilms(detail?.type) && !/_(pre|post|effects_files)$/.test(key))
  // The smallest come first: none waits for the television's advertisement.
  .sort((one, other) => Number(one.detail?.size) - Number(other.detail?.size))

/** The keys of their settings. */
export const filmSettings = [...new Set(nodes.map(({ key }) => key))]

export const getFilms = (preferences: Readonly<Preferences>) =>
  filmSettings.flatMap((key) => readPaths(preferences, key)).filter(isVideo)
