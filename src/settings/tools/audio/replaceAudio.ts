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
import { renewCopy } from '../../../gallery/station/pages/copyMedia.ts'
import { t } from '../../../i18n/i18n.ts'
import { copy, externalCache, remove } from '../../../platform/files.ts'
import { clearCacheFolder, reUploadFileToCloud } from '../../../queue/records.ts'
import { showBanner } from '../../../shell/banner.ts'
import type { UploadSlot } from '../../../ui/sheet/types.ts'
import { reprocessAudio } from '../../../video/reprocessAudio.ts'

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
  let left = films.length
  const copies: Promise<unknown>[] = []
  for (const [index, { name, path }] of films.entries()) {
    // What a crash interrupts is known to the next page.
    writeJson(OLD_SOUNDS, left)
    setStatus(`${title} (${index + 1}/${films.length})`)
    const result = `${externalCache}/temp-result-${name}`
    const isMade = await reprocessAudio(path, song, result)
    // The gallery may be the next event's by now.
    if (readPreferences().eventID !== eventID) return
    // A copy takes the film's place only when it is whole.
    if (isMade && (await copy(result, path)).ok) {
      left--
      reUploadFileToCloud(path)
      copies.push(writeToAlbum(path), renewCopy(name))
    }
    remove(result)
  }
  writeJson(OLD_SOUNDS, left)
  await Promise.all(copies)
  clearCacheFolder(sleep(2000))
}
