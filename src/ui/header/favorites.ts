import type { FavoriteMenuItem } from '../../core/records.ts'
import { toggleByKey } from '../../core/values/toggleByKey.ts'

/** Adds a page at the end of the operator's favourites, or removes it when it is one already. */
export const toggleFavorite = (favorites: readonly FavoriteMenuItem[], page: Omit<FavoriteMenuItem, 'order'>) =>
  toggleByKey(favorites, { ...page, order: (favorites.at(-1)?.order ?? 0) + 1 })
