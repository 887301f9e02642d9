import { fileAddress } from './files.ts'
import { ask } from './host.ts'
import { HostGone } from './rpc.ts'

type Picture = Promise<ImageBitmap | undefined>

/** Pictures that are at hand before anybody asks for them, by their addresses. */
const prepared = new Map<string, Picture>()

/** A picture to draw on a canvas, from a path or a web address. Undefined when there is none. Close it after use. */
export async function loadPicture(path: string): Picture {
  const address = fileAddress(path)
  const picture = prepared.get(address)
  prepared.delete(address)
  return (await picture) ?? load(address)
}

/**
 * Loads what guests will soon wait for, or takes what is there already. Whoever loads it next has it at once, in the size
 * of the options: what is huge would fill the memory while it waits.
 */
export function preparePicture(path: string, content?: Blob, options?: ImageBitmapOptions) {
  const address = fileAddress(path)
  if (!prepared.has(address)) prepared.set(address, content ? decode(content, options) : load(address, options))
}

/** Nobody will ask for them any more. */
export async function closePrepared() {
  const left = [...prepared.values()]
  prepared.clear()
  for (const picture of left) (await picture)?.close()
}

const decode = (content: Blob, options?: ImageBitmapOptions): Picture =>
  createImageBitmap(content, options).catch(() => undefined)

const load = (address: string, options?: ImageBitmapOptions) =>
  ask<ImageBitmap | undefined>(
    async () => {
      const answer = await fetch(address).catch(() => {
        throw new HostGone()
      })
      return answer.ok ? decode(await answer.blob(), options) : undefined
    },
    undefined,
    true,
  )
