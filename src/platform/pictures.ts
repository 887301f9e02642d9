import { fileAddress } from './files.ts'
import { ask } from './host.ts'
import { HostGone } from './rpc.ts'

/** A picture to draw on a canvas, from a path or a web address. Undefined when there is none. Close it after use. */
export const loadPicture = (path: string): Promise<ImageBitmap | undefined> =>
  ask<ImageBitmap | undefined>(
    async () => {
      const answer = await fetch(fileAddress(path)).catch(() => {
        throw new HostGone()
      })
      if (!answer.ok) return undefined
      return createImageBitmap(await answer.blob()).catch(() => undefined)
    },
    undefined,
    true,
  )
