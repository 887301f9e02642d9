import type { Preferences } from '../../core/preferences.ts'

/** For pages about the header, whose buttons can be changed while guests don't see them: `settings` of `UIExample`. */
export const wholeHeader = {
  showHeader: true,
  showSettings: true,
  showGallery: true,
  showLiveview: true,
  collapseMenu: true,
  // Sharing stations have no live view.
  onlineSyncMode: false,
  drovanaStationMode: false,
} satisfies Partial<Preferences>
