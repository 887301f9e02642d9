import { join } from 'node:path'
import windows from '../../../assets/ai/windows.json' with { type: 'json' }
import { assetFolder } from '../../../host/paths.ts'
import type { Size } from '../paint.ts'
import type { Window } from './svg.ts'

/** Each has a drawing in assets/ai, and words by which descriptions name it. */
const scenes = {
  astronaut: /\b(astronaut|cosmonaut|space|moon|rocket|planet)/i,
  pirate: /\b(pirate|buccaneer|captain|treasure)/i,
  elf: /\b(elf|elves|fairy|fairies|jungle|forest|magic wood)/i,
  west: /\b(wild west|western|cowboy|cowgirl|sheriff|desert|rodeo)/i,
  royal: /\b(royal|king|queen|prince|princess|crown|castle)/i,
  sea: /\b(under ?water|under the sea|diver|diving|ocean|fish|coral)/i,
  hero: /\b(super ?hero|hero)/i,
  witch: /\b(witch|halloween|pumpkin|vampire|ghost|haunted)/i,
  rock: /\b(rock ?star|rock band|guitar|concert|stage|disco)/i,
  winter: /\b(winter|snow|ski|ice|christmas)/i,
  beach: /\b(beach|island|hawaii|palm|summer|tropical|surf)/i,
  caveman: /\b(cave ?man|cave ?woman|stone age|prehistoric|mammoth|dinosaur)/i,
}
export type SceneName = keyof typeof scenes

export const sceneNames = Object.keys(scenes) as SceneName[]

/** The scene that comes first in a description. */
export function findScene(words: string) {
  const found = sceneNames.flatMap((name) => {
    const at = words.search(scenes[name])
    return at < 0 ? [] : { name, at }
  })
  return found.sort((one, other) => one.at - other.at)[0]?.name
}

/** The file of a scene's drawing, and where its window is in a picture that it covers. */
export function openScene(name: SceneName, { width, height }: Size): { file: string; window: Window } {
  const shape = width >= height * 0.95 ? 'lying' : 'upright'
  const { x, y, rx, ry, ...drawing } = windows[shape]
  const scale = Math.max(width / drawing.width, height / drawing.height)
  // Its edge lies beneath the drawing.
  const reach = 1.03
  return {
    file: join(assetFolder, 'ai', `${name}-${shape}.png`),
    window: {
      x: 0.5 + ((x - reach * rx - drawing.width / 2) * scale) / width,
      y: 0.5 + ((y - reach * ry - drawing.height / 2) * scale) / height,
      width: (2 * reach * rx * scale) / width,
      height: (2 * reach * ry * scale) / height,
    },
  }
}
