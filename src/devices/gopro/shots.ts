// The photos and films that a GoPro keeps until they are fetched. Earlier guests' are among them: only what has come since a
// session began belongs to it.
import { now, ofDevice } from '../../core/clock.ts'
import { getMedia, getMediaList, type MediaEntry } from './requests.ts'

/** A shot appears on the camera a while after it was taken. */
const LONGEST = 10_000

let earlier: ReadonlySet<string> | undefined
let taken = 0

/** The camera has taken one more. Answers its place among all shots of these guests. */
export const countShot = () => ++taken

/**
 * The next guests begin, once the shots are there that the last ones may have left behind. Answers false when no camera
 * tells what it has.
 */
export async function beginShots(signal: AbortSignal) {
  const found = await look(earlier ? taken : 0, signal)
  if (found) note(found.files)
  return !!found
}

/**
 * Loads shots into a folder, by their places. Nothing when the camera has fewer than were taken, or when one can't be had
 * whole.
 */
export async function fetchShots(places: readonly number[], folder: string, signal: AbortSignal) {
  const count = Math.max(...places)
  const found = await look(count, signal)
  if (!found || found.later.length < count) return undefined
  note(found.files)
  const shots = found.later.slice(-count)
  const paths = await Promise.all(places.map((place) => getMedia(shots[place - 1]?.n ?? '', folder)))
  return paths.every((path) => path !== undefined) ? paths : undefined
}

/** Waits for so many new files. `later` are those that are there in the end, oldest first. */
async function look(count: number, signal: AbortSignal) {
  const begun = now()
  for (;;) {
    const files = await getMediaList()
    if (signal.aborted) return undefined
    const later = files?.filter((file) => !earlier?.has(keyOf(file))) ?? []
    // Of the same second, the one that comes later in the camera's list is the newer one.
    later.sort((one, other) => Number(one.mod) - Number(other.mod))
    if ((files && later.length >= count) || now() - begun > ofDevice(LONGEST)) return files && { files, later }
  }
}

function note(files: readonly MediaEntry[]) {
  earlier = new Set(files.map(keyOf))
  taken = 0
}

/** A name comes again once its file was deleted. */
const keyOf = ({ n, mod }: MediaEntry) => `${n} ${mod}`
