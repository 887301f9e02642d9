import type { Preferences } from '../../../core/preferences.ts'
import type { IconName } from '../../../ui/Icon.tsx'

export type MenuAction = 'exit' | 'refresh' | 'close' | 'queue' | 'gallery'

/** Opens a settings page, or does something to the event. */
export type MenuEntry = { title: string; fromFavoriteMenu?: boolean } & (
  | { key: string /** Where the page doesn't show its own. */; picture?: string }
  | { action: MenuAction; icon: IconName }
)

export type MenuSection = { title: string; opened: boolean; sectionItems: MenuEntry[] }

/** A section is open until somebody closes it. It is remembered by its title. */
export const getMenuState = ({ menuOpenedStates }: Pick<Readonly<Preferences>, 'menuOpenedStates'>, title: string) =>
  menuOpenedStates?.find((section) => section.title === title)?.opened ?? true

/** In points. The list scrolls to the active entry before anything is drawn. */
export const SECTION_HEIGHT = 42.9
export const ENTRY_HEIGHT = 35.2

/** The settings page from which the menu was opened, and whether that was opened from the favourites. */
export type Origin = { activeMenuItem?: string; highlightFavorite?: boolean }

export const isActive = ({ title, fromFavoriteMenu = false }: MenuEntry, origin: Origin) =>
  title === origin.activeMenuItem && fromFavoriteMenu === !!origin.highlightFavorite

/** How far down the active entry is, or the end of its section's title while that is closed. */
export function findActive(sections: readonly MenuSection[], origin: Origin) {
  let offset = 0
  for (const { opened, sectionItems } of sections) {
    const row = sectionItems.findIndex((entry) => isActive(entry, origin))
    offset += SECTION_HEIGHT
    if (row >= 0) return offset + (opened ? row * ENTRY_HEIGHT : 0)
    if (opened) offset += sectionItems.length * ENTRY_HEIGHT
  }
  return undefined
}
