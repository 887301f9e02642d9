import type { Settings } from '../../host/settings.ts'
import type { UploadedFileEntry } from '../../src/event/files/fileLists.ts'
import type { Gallery } from './galleries.ts'
import { type Look, plainLook, readLook } from './look/readLook.ts'

/** A silent backend must not keep guests from their pictures. */
const PATIENCE = 2000

/** Asks the events' backend, which tells only whoever has an event's token. */
export function openBackend({ NEW_API_KALVION_PROD }: Settings) {
  const ask = (token: string, path: string) =>
    fetch(`${NEW_API_KALVION_PROD}/${path}`, {
      headers: { authorization: `Bearer ${token}` },
      signal: AbortSignal.timeout(PATIENCE),
    }).catch(() => undefined)

  /** By the galleries' ids, as they were last known. */
  const looks = new Map<number, Look>()

  return {
    /** The event's look as it is now, or was when the backend last answered; undefined when it never did. */
    async findLook({ id, token, title }: Gallery) {
      if (!token) return plainLook(title)
      const answer = await ask(token, `events/${id}`)
      if (answer?.ok) looks.set(id, readLook((await answer.json()).event.data))
      return looks.get(id)
    },

    async fetchFile({ token = '' }: Gallery, { id }: UploadedFileEntry) {
      const answer = await ask(token, `assets/${id}`)
      return answer?.ok ? answer.arrayBuffer() : undefined
    },
  }
}
