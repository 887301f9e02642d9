import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import windows from '../../../assets/ai/windows.json' with { type: 'json' }
import { assetFolder } from '../../../host/paths.ts'
import type { Cover, Size } from './paint.ts'
import type { Window } from './svg.ts'

/** Each has a drawing in assets/ai, and words by which descriptions name who is there, or where it is. */
const scenes = {
  astronaut: ['astronaut|cosmonaut', 'space|moon|rocket|planet|mond|luna|lune|maan'],
  pirate: ['pirate?|captain|buccaneer', 'treasure|ship|schiff|barco|bateau|schip'],
  elf: ['elf|elves|fairy|fairies', 'jungle|forest|wood|wald|bosque|for[êe]t|woud|selva'],
  west: ['cowboy|cowgirl|sheriff', 'wild west|western|desert|rodeo|wüste|desierto|woestijn'],
  royal: ['king|queen|prince|princess|royal', 'crown|castle|palace|schloss|castillo|ch[âa]teau|kasteel'],
  sea: ['diver|mermaid', 'under ?water|sea|ocean|fish|coral|meer|océano|océan|zee'],
  hero: ['(super ?)?(hero|heroe|held)', 'city|town|skyline|stadt|ciudad|ville|cidade|stad'],
  witch: ['witch|vampire|ghost|zombie', 'halloween|pumpkin|haunted'],
  rock: ['rock ?star|singer|musician', 'rock|guitar|concert|stage|disco|club'],
  winter: ['skier|snowman|santa', 'winter|snow|ski|ice|christmas|schnee|nieve|neige|neve|sneeuw'],
  beach: ['surfer', 'beach|island|hawaii|palm|summer|tropical|strand|playa|plage|praia'],
  caveman: ['cave ?(wo)?m[ae]n', 'stone age|prehistoric|mammoth|dinosaur'],
}
export type SceneName = keyof typeof scenes

export const sceneNames = Object.keys(scenes) as SceneName[]

/** The scene of some words. Who is there counts for more than where it is, and what comes first for more than the rest. */
export function findScene(words: string) {
  const found = sceneNames.flatMap((name) =>
    scenes[name].flatMap((named, index) => {
      const at = words.search(new RegExp(`\\b(${named})(e?s|e?n)?\\b`, 'i'))
      return at < 0 ? [] : { name, hasPerson: index === 0, at }
    }),
  )
  return found.sort((one, other) => +other.hasPerson - +one.hasPerson || one.at - other.at)[0]
}

export const openScene = async (name: SceneName, size: Size): Promise<Cover> => ({
  over: await readFile(join(assetFolder, 'ai', `${name}-${shapeOf(size)}.png`)),
  window: faceWindow(size),
})

const shapeOf = ({ width, height }: Size) => (width >= height * 0.95 ? 'lying' : 'upright')

/** Where guests look out of a scene whose drawing covers the picture. */
export function faceWindow(size: Size): Window {
  const { x, y, rx, ry, ...drawing } = windows[shapeOf(size)]
  const scale = Math.max(size.width / drawing.width, size.height / drawing.height)
  // The photo's edge lies beneath the drawing.
  const [halfWidth, halfHeight] = [rx * 1.03, ry * 1.03]
  return {
    x: 0.5 + ((x - halfWidth - drawing.width / 2) * scale) / size.width,
    y: 0.5 + ((y - halfHeight - drawing.height / 2) * scale) / size.height,
    width: (2 * halfWidth * scale) / size.width,
    height: (2 * halfHeight * scale) / size.height,
  }
}
