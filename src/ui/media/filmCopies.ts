// Phones make films that the browser can't play. It plays a copy then, which is made once and serves all screens.
import { after } from '../../core/clock.ts'
import { createListeners } from '../../core/listeners.ts'
import { convertFilm } from '../../core/media/convertFilm.ts'
import { exists, externalCache, findEntry, list, makeFolder, move, remove } from '../../platform/files.ts'
import { openUnseen } from './films.ts'

export const filmCopies = `${externalCache}/films`

/** Where a film's copy lies. Another film under its name gets another one. */
async function placeCopy(film: string) {
  const file = await findEntry(film)
  return file && `${filmCopies}/${file.modified}-${file.size}.mp4`
}

export async function findCopy(film: string) {
  const place = await placeCopy(film)
  return place && (await exists(place)) ? place : undefined
}

const copied = createListeners<[film: string]>()
/** Calls the listener with each film that can be played from now on. */
export const onCopied = copied.add

/** A machine whose memory or disk is full makes none. After this time, whoever wants the film has it try again. */
const PAUSE = 5 * 60_000

/** By the places of the copies: those under way, and films that need none or can't have one. */
const works = new Map<string, Promise<string | undefined>>()

/** Answers the copy's path once it is there; nothing for a film that the browser plays, or that is none. */
export async function copyFilm(film: string) {
  const place = await placeCopy(film)
  if (!place) return undefined
  const work = works.get(place) ?? inTurn(() => makeCopy(film, place))
  works.set(place, work)
  const copy = await work
  if (!copy) return undefined
  // The cache may be emptied at any time.
  works.delete(place)
  copied.tell(film)
  return copy
}

async function makeCopy(film: string, place: string) {
  if (await exists(place)) return place
  if (await openUnseen(film, ({ videoWidth }) => videoWidth > 0)) return undefined
  await makeFolder(filmCopies)
  const unfinished = `${place}.part`
  const isMade = (await convertFilm(film, unfinished)) && (await move(unfinished, place)).ok
  if (isMade) return place
  remove(unfinished)
  after(PAUSE, () => works.delete(place))
  return undefined
}

/** The places of the event's films; undefined before the first event. */
let kept: readonly (string | undefined)[] | undefined

/** Makes the copies that an event's films need. Those of films that it no longer has go, and what earlier runs left. */
export function keepCopies(films: readonly string[]) {
  inTurn(async () => {
    const places = await Promise.all(films.map(placeCopy))
    const there = kept ?? (await list(filmCopies))?.map(({ path }) => path) ?? []
    for (const path of there) if (path && !places.includes(path)) remove(path)
    kept = places
  })
  for (const film of films) copyFilm(film)
}

let latest: Promise<unknown> = Promise.resolve()

/** One film at a time: guests use the booth meanwhile. */
function inTurn<Answer>(work: () => Promise<Answer>) {
  const next = Promise.allSettled([latest]).then(work)
  latest = next
  return next
}
