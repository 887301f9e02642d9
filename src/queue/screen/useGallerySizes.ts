import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { formatBytes } from '../../core/values/numbers.ts'
import { externalFiles, list } from '../../platform/files.ts'

/** How many photos and films the booth's own gallery has, and how large each of them is. */
export function useGallerySizes() {
  const sizes = useAnswer(readSizes)
  const sizeOf = (name: string) => {
    const size = sizes?.get(name)
    return size === undefined ? '0' : formatBytes(size)
  }
  return { count: sizes?.size ?? 0, sizeOf: (name: string) => (sizes ? sizeOf(name) : '') }
}

async function readSizes() {
  const files = (await list(`${externalFiles}/gallery`)) ?? []
  return new Map(files.filter(({ name }) => /\.(jpg|mp4)/.test(name)).map(({ name, size }) => [name, size]))
}
