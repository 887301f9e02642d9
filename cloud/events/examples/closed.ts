/*
 * The summer party marked as closed, so that its code leads to a message instead of an event.
 */
import type { Event } from '../event.ts'
import party from './party.ts'

export default {
  ...party,
  about: 'Was closed for good. The booth can only say so.',
  id: 300103,
  accessKey: 'a1b2c3d4-0103-4000-8000-000000300103',
  isClosed: true,
  settings: { ...party.settings, event_name: "Last Year's Summer Party" },
} satisfies Event
