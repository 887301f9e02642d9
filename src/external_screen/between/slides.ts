// The order of the slideshow.
import { pickOne } from '../../core/values/random.ts'

export type Slide<Item> = {
  item: Item
  /** The operator's film shows in its place. */
  isAdvertisement: boolean
  /** How many slides there were since the last advertisement, apart from the very first one. */
  slides: number
  /** Tells apart a slide that comes twice: a film plays anew. */
  turn: number
}

export const firstSlide = <Item>(item: Item): Slide<Item> => ({ item, isAdvertisement: false, slides: 0, turn: 0 })

/** Draws the slide after this one. `between` is the number of slides between two advertisements, 0 for none. */
export function nextSlide<Item>(now: Slide<Item>, items: readonly Item[], between: number): Slide<Item> {
  // None comes twice in a row, except for the newest.
  const drawn = pickOne(items.indexOf(now.item) > 0 ? items.filter((item) => item !== now.item) : items)
  const isAdvertisement = between > 0 && now.slides >= between
  return {
    item: drawn ?? now.item,
    isAdvertisement,
    slides: isAdvertisement || between === 0 ? 0 : now.slides + 1,
    turn: now.turn + 1,
  }
}
