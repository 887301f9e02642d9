// The booth's own fonts on guests' phones, by the names that events store.
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { basename } from 'node:path'
import css from '../../../src/ui/look/fonts.css?raw'

const faces = css.match(/@font-face \{[^}]*\}/g) ?? []
const address = /url\("([^"]+)"\)/

/** Paths below node_modules, by the files' names. */
const paths = new Map(faces.map((face) => address.exec(face)?.[1] ?? '').map((path) => [basename(path), path]))

/** The rules that bring these families, and no others. */
export const writeFaces = (families: readonly string[]) =>
  faces
    .filter((face) => families.some((family) => face.includes(`font-family: "${family}"`)))
    .map((face) => face.replace(address, (_, path) => `url("/webgallery/page/${basename(path)}")`))
    .join('\n')

/** Undefined for anything but a font of the booth. */
export function readFont(name: string) {
  const path = paths.get(name)
  return path && new Uint8Array(readFileSync(createRequire(import.meta.url).resolve(path)))
}
