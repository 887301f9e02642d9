import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { assetFolder } from '../../host/paths.ts'
import { formats, nameExample, nameScene, nameStyle, scenes, styles } from './catalogue.ts'
import { paint, type Size, type Wish } from './painter/paint.ts'

const people = ['ai-placeholder.jpg', 'cartoon_placeholder.jpg', 'custom-filter-preview.jpg']

/** Booths show styles in squares. */
const square = { width: 800, height: 800 }

type Preview = { person: string; wish: Wish; size: Size }

const pickPerson = (id: number) => people[id % people.length] as string

/** What each picture of the catalogue shows, by its name. */
const previews = new Map<string, Preview>([
  ...scenes.flatMap(({ id, scene }) =>
    Object.entries(formats).map(
      ([format, size]) => [nameScene(id, format), { person: pickPerson(id), size, wish: { scene } }] as const,
    ),
  ),
  ...styles.flatMap(({ id, name, wish }) => {
    const sample = `ai_preview/filter_preview_${name.includes('woman') ? 'female' : 'male'}.png`
    return [
      [nameStyle(id), { person: pickPerson(id), size: square, wish }] as const,
      [nameExample(id), { person: sample, size: square, wish }] as const,
    ]
  }),
])

const painted = new Map<string, Promise<Uint8Array | undefined>>()

/**
 * A picture of the catalogue, with one of the samples' people in it. It is painted like those of guests, when somebody first
 * asks for it, so it promises what guests get.
 */
export function findPreview(name: string) {
  const preview = previews.get(name)
  if (preview && !painted.has(name)) painted.set(name, paintPreview(preview))
  return painted.get(name)
}

async function paintPreview({ person, wish, size }: Preview) {
  const photo = await readFile(join(assetFolder, 'img', person))
  return paint(wish, size, photo)
}
