import { createHash } from 'node:crypto'
import type { Settings } from '../../host/settings.ts'
import type { Event } from './event.ts'

/** What opens the event, and what booths and other services then show to see its files or to change it. */
export function accessTo({ accessKey: named }: Event, settings: Settings) {
  const accessKey = settings[named as keyof Settings] ?? named
  return { accessKey, token: createHash('sha256').update(`event ${accessKey}`).digest('hex') }
}
