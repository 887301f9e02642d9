// Gives all films of the gallery another sound, one after the other. This goes on when its page is left.
import { useSyncExternalStore } from 'react'
import { date, sleep } from '../../../core/clock.ts'
import { createListeners } from '../../../core/listeners.ts'
import { writeToAlbum } from '../../../core/media/album.ts'
import { hasSound } from '../../../core/media/ffmpeg.ts'
import { readPreferences } from '../../../core/preferences.ts'
import { OLD_SOUNDS } from '../../../core/storageKeys.ts'
import { writeJson } from '../../../core/store.ts'
import { safeName } from '../../../core/values/texts.ts'
import { readGallery } from '../../../gallery/files/localGallery.ts'
import type { LocalGalleryRecord } from '../../../gallery/files/records.ts'
import { renewCopy } from '../../../gallery/station/pages/copyMedia.ts'
import { t } from '../../../i18n/i18n.ts'
import { copy, externalCache, remove } from '../../../platform/files.ts'
import { clearCacheFolder, reUploadFileToCloud } from '../../../queue/records.ts'
import { showBanner } from '../../../shell/banner.ts'
import type { UploadSlot } from '../../../ui/sheet/types.ts'
import { readFacts, reprocessAudio } from '../../../video/reprocessAudio.ts'

/** What the operator reads meanwhile. */
let status: string | undefined
const changes = createListeners()
export const useStatus = () => useSyncExternalStore(changes.add, () => status)

function setStatus(next?: string) {
  status = next
  changes.tell()
}

/** The gallery's films, the newest first. Without any the operator is told. */
export async function findFilms() {
  const films = (await readGallery()).content.filter(({ name }) => name.includes('.mp4'))
  if (films.length === 0) showBanner('SETTINGS_REPROCESS_AUDIO_ERROR', 'error', 3000)
  return films
}

export async function handleChooseFile([file]: readonly UploadSlot[]) {
  if (!file?.uri || status !== undefined) return
  const title = t('SETTINGS_REPROCESS_AUDIO_STATUS')
  setStatus(title)
  try {
    const ending = safeName(file.name?.split('.').at(-1) ?? '')
    const song = `${externalCache}/temp-audio-${date().getTime()}.${ending}`
    await copy(file.uri, song)
    if (await hasSound(song)) await replaceAll(song, title)
    else showBanner('PICK_FILES_FAILED', 'error', 3000)
  } finally {
    setStatus()
  }
}

async function replaceAll(song: string, title: string) {
  const { eventID } = readPreferences()
  const films = await findFilms()
  if (films.length === 0) return
  // What a crash interrupts is known to the next page.
  let left = films.length
  writeJson(OLD_SOUNDS, left)
  const copies: Promise<unknown>[] = []

  async function putInPlace({ name, path }: LocalGalleryRecord, result: string) {
    // Queued on both sides: a crash between them would leave the old film online.
    reUploadFileToCloud(path)
    // The file takes the film's place as a whole.
    const { ok } = await copy(result, path)
    remove(result)
    if (!ok) return
    left--
    writeJson(OLD_SOUNDS, left)
    reUploadFileToCloud(path)
    copies.push(writeToAlbum(path), renewCopy(name))
  }

  // FFmpeg never waits: meanwhile the film before is put in its place, and the next one is looked at.
  let placed = Promise.resolve()
  let facts = readFacts(films[0]?.path)
  for (const [index, film] of films.entries()) {
    setStatus(`${title} (${index + 1}/${films.length})`)
    const result = `${externalCache}/temp-result-${film.name}`
    const made = reprocessAudio(film.path, song, result, await facts)
    facts = readFacts(films[index + 1]?.path)
    const [isMade] = await Promise.all([made, placed])
    // The gallery may be the next event's by now.
    if (readPreferences().eventID !== eventID) return
    if (isMade) placed = putInPlace(film, result)
  }
  await placed
  await Promise.all(copies)
  clearCacheFolder(sleep(2000))
}
