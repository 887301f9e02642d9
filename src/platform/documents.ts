/** Reads the JSON document under an address that this page may load; undefined when there is none or it is broken. */
export async function readDocument(address: string, signal: AbortSignal): Promise<unknown> {
  try {
    const response = await fetch(address, { signal })
    return response.ok ? await response.json() : undefined
  } catch {
    return undefined
  }
}
