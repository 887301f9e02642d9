import { collage } from './looks/collage.ts'
import { danceFloor } from './looks/danceFloor.ts'
import type { Look, Wish } from './looks/drawing.ts'
import { filmStrip } from './looks/filmStrip.ts'
import { gardenParty } from './looks/gardenParty.ts'
import { weddingAlbum } from './looks/weddingAlbum.ts'

export type { Wish }

export const looks: readonly Look[] = [gardenParty, danceFloor, weddingAlbum, filmStrip, collage]

/** The number in a look's name is its id. */
export const idOf = ({ name }: Look) => name.split(' ').at(-1) ?? ''
export const findLook = (id: string) => looks.find((look) => idOf(look) === id)

const fields = {
  title: { option: 'TITLE', type: 'string' },
  text: { option: 'TEXT', type: 'string' },
  logo: { option: 'LOGO', type: 'IMAGE' },
  song: { option: 'AUDIO', type: 'AUDIO' },
} satisfies Record<Wish, object>

/** What booths read to ask for a look's wishes, as JSON. The first one is field 1. */
export function describeFields({ asks, sample }: Look) {
  const examples: Partial<Record<Wish, string>> = sample
  const entries = asks.flatMap((wish, index) =>
    Object.entries({ ...fields[wish], text: examples[wish] }).map(([key, value]) => [`${key}${index + 1}`, value]),
  )
  return JSON.stringify(Object.fromEntries(entries))
}
