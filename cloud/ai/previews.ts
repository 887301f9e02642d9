import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { assetFolder } from '../../host/paths.ts'
import { openObjects } from '../storage/objects.ts'
import { formats, nameScene, nameStyle, scenes, styles } from './catalogue.ts'
import { paint, type Size, type Wish } from './painter/paint.ts'

const people = ['ai-placeholder.jpg', 'cartoon_placeholder.jpg', 'custom-filter-preview.jpg']

/** Booths show styles in squares. */
const square = { width: 800, height: 800 }

/** What each picture of the catalogue shows, by its name. */
const previews = new Map<string, { wish: Wish; size: Size; id: number }>([
  ...scenes.flatMap(({ id, scene }) =>
    Object.entries(formats).map(([format, size]) => [nameScene(id, format), { id, size, wish: { scene } }] as const),
  ),
  ...styles.map(({ id, wish }) => [nameStyle(id), { id, size: square, wish }] as const),
])

/**
 * The catalogue's pictures, with people of the samples in them. They are painted like those of guests, when somebody first
 * asks for them, so they promise what guests get.
 */
export function openPreviews(data: string) {
  const painted = openObjects(data)
  return async (name: string): Promise<Uint8Array | undefined> => {
    const preview = previews.get(name)
    const kept = preview && (await painted.get(name))
    if (kept || !preview) return kept
    const photo = await readFile(join(assetFolder, 'img', people[preview.id % people.length] as string))
    const picture = await paint({ photo, ...preview.wish }, preview.size)
    if (picture) await painted.put(name, Buffer.from(picture))
    return picture
  }
}
