// The file that a guest's link names.
import { getMediaType } from '../../src/core/media/fileTypes.ts'
import type { Picture } from './pictures.ts'

const DAY = 24 * 60 * 60 * 1000
/** A booth without internet uploads when it is back home. */
const LONGEST_WAY = 7 * DAY

/** The event's folder has others, too. */
export const isGuestFile = (name: string) => /^[^/]+\.(jpg|mp4)$/i.test(name)

/** Whether a booth can have made a file of this name lately, and may still upload it. */
export function isAwaited(name: string, now = Date.now()) {
  const [, year, month, day] = /^[^-]*\d-(\d{4})(\d\d)(\d\d)-\d{6}\.\d{3}-[a-z]/.exec(name) ?? []
  return isGuestFile(name) && now - Date.parse(`${year}-${month}-${day}`) < LONGEST_WAY
}

/**
 * The file as a download. Browsers show what comes from another address, such as the storage's, and never save it.
 * Undefined when the storage doesn't give it.
 */
export async function sendDownload({ source, name }: Picture, request: Request) {
  const range = request.headers.get('range')
  const file = await fetch(source, { headers: range ? { range } : {} }).catch(() => undefined)
  if (!file?.ok) return undefined
  const headers = new Headers({
    'content-type': getMediaType(name),
    'content-disposition': `attachment; filename*=UTF-8''${encodeURIComponent(name).replace(/['()*]/g, escapeMark)}`,
    'cache-control': 'private, no-store',
  })
  for (const name of ['content-length', 'content-range', 'accept-ranges']) {
    const value = file.headers.get(name)
    if (value) headers.set(name, value)
  }
  return new Response(file.body, { status: file.status, headers })
}

const escapeMark = (mark: string) => `%${mark.charCodeAt(0).toString(16)}`
