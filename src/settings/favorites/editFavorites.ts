import type { FavoriteMenuItem } from '../../core/records.ts'

type Favorites = readonly FavoriteMenuItem[]

/** In the order that the operator gave them. */
export const sortFavorites = (favorites: Favorites) => favorites.toSorted((one, other) => one.order - other.order)

/** Makes the sequence the order. */
export const numberFavorites = (favorites: Favorites) =>
  favorites.map(({ key, title, section }, order) => ({ key, title, section, order }))
