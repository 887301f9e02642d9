import type { FavoriteMenuItem } from '../core/records.ts'

/** Adds a page at the end of the operator's favourites, or removes it when it is one already. */
export function toggleFavorite(favorites: readonly FavoriteMenuItem[], page: Omit<FavoriteMenuItem, 'order'>) {
  const others = favorites.filter(({ key }) => key !== page.key)
  if (others.length < favorites.length) return others
  return [...favorites, { ...page, order: (favorites.at(-1)?.order ?? 0) + 1 }]
}
