// The photos and films that a GoPro keeps until they are fetched. Earlier guests' are among them: only what has come since a
// session began belongs to it.
import { now, ofDevice, sleep } from '../../core/clock.ts'
import { askToDeleteLast, getMedia, getMediaList, type MediaEntry } from './requests.ts'

/** A shot appears on the camera a while after it was taken. */
const LONGEST = 10_000

let earlier: ReadonlySet<string> | undefined
let taken = 0
/** What these guests have on the booth by now. */
let fetched: ReadonlySet<string> = new Set()
/** Ends when the shots have been found that are being fetched. */
let search: Promise<unknown> = Promise.resolve()

/** The camera has taken one more. Answers its place among all shots of these guests. */
export const countShot = () => ++taken

/**
 * The next guests begin, once the shots are there that the last ones may have left behind. Answers false when no camera
 * tells what it has.
 */
export async function beginShots(signal: AbortSignal) {
  // Guests may have gone on before theirs were found: no others may come between.
  await search
  const found = await look(earlier ? taken : 0, signal)
  if (found) note(found.files)
  return !!found
}

/**
 * Loads shots into a folder, by their places; after a pause, when the camera still finishes its files. Nothing when it has
 * fewer than were taken, or when one can't be had whole.
 */
export async function fetchShots(places: readonly number[], folder: string, signal: AbortSignal, pause = 0) {
  const count = Math.max(...places)
  const finding = find(count, signal, pause)
  search = finding
  const found = await finding
  if (!found) return undefined
  const last = found.later.slice(-count)
  const shots = places.flatMap((place) => last[place - 1] ?? [])
  const paths = await Promise.all(shots.map(({ n }) => getMedia(n, folder)))
  if (!paths.every((path) => path !== undefined)) return undefined
  fetched = new Set(shots.map(keyOf))
  return paths
}

async function find(count: number, signal: AbortSignal, pause: number) {
  if (pause) await sleep(pause)
  const found = signal.aborted ? undefined : await look(count, signal)
  if (!found || found.later.length < count) return undefined
  note(found.files)
  return found
}

/** Frees the camera of its newest file, unless that is all that somebody has of a picture. */
export async function deleteLastMedia() {
  const newest = inOrder((await getMediaList()) ?? []).at(-1)
  if (newest && fetched.has(keyOf(newest))) await askToDeleteLast()
}

/** Waits for so many new files. `later` are those that are there in the end, oldest first. */
async function look(count: number, signal: AbortSignal) {
  const begun = now()
  for (;;) {
    const files = await getMediaList()
    if (signal.aborted) return undefined
    const later = inOrder(files?.filter((file) => !earlier?.has(keyOf(file))) ?? [])
    if ((files && later.length >= count) || now() - begun > ofDevice(LONGEST)) return files && { files, later }
  }
}

function note(files: readonly MediaEntry[]) {
  earlier = new Set(files.map(keyOf))
  taken = 0
  fetched = new Set()
}

/** Of the same second, the one that comes later in the camera's list is the newer one. */
const inOrder = (files: readonly MediaEntry[]) => files.toSorted((one, other) => Number(one.mod) - Number(other.mod))

/** A name comes again once its file was deleted. */
const keyOf = ({ n, mod }: MediaEntry) => `${n} ${mod}`
