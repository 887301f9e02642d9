// The statistics of the current backend's events: an entry for each file in the queue and for each time it was shared.
import { thisDevice } from '../core/internet/backend.ts'
import { getNameFromPath } from '../core/media/fileTypes.ts'
import { type Preferences, readPreferences } from '../core/preferences.ts'
import { getDateString } from '../core/values/dates.ts'
import { type Share, typeWord } from './share.ts'

/** In the order in which the backend gets the fields. */
export type StatEntry = {
  id_event: Preferences['eventID']
  token: Preferences['userToken']
  date: string
  finger_print: string
  file: string
  sharing: string
  session_type: string
  /** A list as JSON. */
  recipients: string
  /** The backend has this entry. */
  uploaded: boolean
  /** Guests can find the file online. */
  fileUploaded: boolean
}

export type StatEntries = readonly StatEntry[]

/** The same list when the shares are of no file. */
export function addEntries(entries: StatEntries, shares: readonly Share[]): StatEntries {
  const added = shares.flatMap(({ path, ...share }) => (path ? newEntry({ path, ...share }) : []))
  if (added.length === 0) return entries
  // The queue names such a file again only when another one goes online: nobody may come any more.
  const online = new Set(entries.flatMap(({ file, fileUploaded }) => (fileUploaded ? file : [])))
  return [...entries, ...added.map((entry) => ({ ...entry, fileUploaded: online.has(entry.file) }))]
}

function newEntry({ path, kind, recipient }: Share & { path: string }): StatEntry {
  const { eventID, userToken } = readPreferences()
  return {
    id_event: eventID,
    token: userToken,
    date: getDateString(),
    finger_print: thisDevice.androidID,
    file: getNameFromPath(path),
    sharing: kind.toLowerCase(),
    session_type: typeWord(path, 'gif_animated'),
    recipients: JSON.stringify(kind && recipient ? [recipient] : []),
    uploaded: false,
    fileUploaded: false,
  }
}

/** The same list when the files were online already: the queue names all of its files in every run. */
export function markOnline(entries: StatEntries, names: ReadonlySet<string>): StatEntries {
  const isNews = (entry: StatEntry) => !entry.fileUploaded && names.has(entry.file)
  return entries.some(isNews)
    ? entries.map((entry) => (isNews(entry) ? { ...entry, fileUploaded: true } : entry))
    : entries
}

/** Notes that the backend has an entry, given as JSON. Entries have no ids, but of two equal ones either will do. */
export function markUploaded(entries: StatEntries, sent: string): StatEntries {
  const position = entries.findIndex((entry) => isDue(entry) && JSON.stringify(entry) === sent)
  return position < 0 ? entries : entries.with(position, { ...(entries[position] as StatEntry), uploaded: true })
}

/** Only files that guests can find online are told to the backend. */
export const isDue = ({ uploaded, fileUploaded }: StatEntry) => fileUploaded && !uploaded
