import { ofDevice, sleep } from '../../core/clock.ts'
import { backendAddress, mainBackend } from '../../core/internet/backend.ts'
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import { readPreferences } from '../../core/preferences.ts'
import { request } from '../../platform/internet/http.ts'

/** In milliseconds. The guest watches. */
const LONGEST_SEARCH = 20_000

export type FaceSearch = {
  /** The names of the event's photos that show the face. */
  files: readonly string[]
  /** The backend can't be reached, or keeps the guest waiting. */
  silent: boolean
}

/** Asks for the photos of a face, and to tell its owner about new ones. Numbers have their country's code, without "+". */
export async function shareFace(
  picture: string,
  name: string,
  email: string,
  whatsApp: string,
  phone: string,
): Promise<FaceSearch> {
  const { env, eventID, userToken } = readPreferences()
  const given = (contact: string) => contact || undefined
  const asked = request(backendAddress(mainBackend(env), 'photo_indexer', 'search', eventID ?? ''), {
    method: 'POST',
    headers: { 'event-token': userToken ?? '' },
    query: { name, email: given(email), whatsapp: given(whatsApp), phone: given(phone) },
    parts: [{ name: 'file', file: picture, fileName: getNameFromPath(picture), type: 'image/jpeg' }],
  })
  const answer = await Promise.race([asked, sleep(ofDevice(LONGEST_SEARCH))])
  const results = answer?.ok ? answer.json<{ data?: { results?: { file: string }[] } }>()?.data?.results : undefined
  return { files: Array.isArray(results) ? results.map(({ file }) => file) : [], silent: !answer || !!answer.silent }
}
