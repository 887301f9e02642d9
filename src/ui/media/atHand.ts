// What fills the screen for a moment is loaded before a guest gets there, so that it can be drawn at once.
import { isJSON, isVideo } from '../../core/media/fileTypes.ts'
import { readDocument } from '../../platform/documents.ts'
import { fileAddress, onReplacement } from '../../platform/files.ts'

const kept = new Map<string, unknown>()
let wanted: readonly string[] = []

/** Loads these files one after the other, and lets go of all others. Videos would take too much memory. */
export async function keepAtHand(addresses: readonly string[]) {
  wanted = addresses
  for (const address of kept.keys()) if (!addresses.includes(address)) kept.delete(address)
  for (const address of addresses) {
    if (kept.has(address) || isVideo(address)) continue
    const content = await (isJSON(address) ? readDocument(address) : decodePicture(address))
    if (wanted !== addresses) return
    kept.set(address, content)
  }
}

onReplacement((path) => {
  const replaced = wanted.filter((address) => address.endsWith(path))
  for (const address of replaced) kept.delete(address)
  if (replaced.length) keepAtHand([...wanted])
})

export const getKept = (address: string) => kept.get(address)

/** Settles once the picture can be drawn without a wait, or never will be. */
export async function decodePicture(address: string) {
  const picture = new Image()
  picture.src = fileAddress(address)
  await picture.decode().catch(() => {})
  return picture
}
