// What all flows do with the files that a session has taken.
import type { Shot } from '../../devices/cameras.ts'

/** Nothing when there are none, or when some are still on their camera: those come another way. */
export function getFiles<Taken extends Shot>(shots?: readonly Taken[] | null) {
  const files = shots?.filter((shot): shot is Taken & { path: string } => !!shot.path) ?? []
  return files.length && files.length === shots?.length ? files : undefined
}

/** When nobody wants the result, copies of the originals are looked for: by then they must be whole. */
export async function besides(keeping: Promise<unknown> | false, result: Promise<boolean>) {
  try {
    return await result
  } finally {
    await keeping
  }
}
