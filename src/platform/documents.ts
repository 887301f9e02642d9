import { fileAddress } from './files.ts'

/**
 * Reads a JSON document from a stored path or a web address; undefined when there is none or it is broken. It travels
 * like a picture, because animations are too large for the socket that everything else waits for.
 */
export async function readDocument(path: string, signal?: AbortSignal): Promise<unknown> {
  try {
    const response = await fetch(fileAddress(path), { signal })
    return response.ok ? await response.json() : undefined
  } catch {
    return undefined
  }
}
