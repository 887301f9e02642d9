// An event as booths load it: its description, its templates and its files.
import { readFile } from 'node:fs/promises'
import type { Routes } from '../service.ts'
import { type FindEvent, refuse } from './callers.ts'
import { account } from './event.ts'
import type { OpenEvent } from './events.ts'
import type { Files } from './files.ts'

/** `closed` holds the ids of events that booths can't load any more. */
export const createLoading = (
  events: readonly OpenEvent[],
  files: Files,
  closed: Set<string>,
  findEvent: FindEvent,
): Routes => ({
  'GET /:env/events/qr': ({ query }) => {
    const event = events.find(({ id, accessKey }) => id === query.get('i') && accessKey === query.get('t'))
    if (!event) return Response.json({ message: 'There is no such event.' })
    if (closed.has(event.id)) return Response.json({ message: 'event closed' })
    return Response.json(event.describe(query.get('l') ?? undefined))
  },

  /** The event as it is now, also when booths can't load it any more. */
  'GET /:env/events/:id': (call) => {
    const event = findEvent(call)
    return event?.id === call.params.id ? Response.json(event?.describe()) : refuse()
  },

  'PUT /:env/events/:user/:id': ({ params: { user, id = '' }, query }) => {
    if (user !== account.token || !events.some((event) => event.id === id)) return refuse()
    if (query.get('status') === 'closed') closed.add(id)
    return Response.json({ status: query.get('status') })
  },

  'GET /:env/events/:id/overlays': (call) => {
    const event = findEvent(call)
    return event?.id === call.params.id ? Response.json({ overlays: event?.listTemplates() }) : refuse()
  },

  'GET /:env/assets/:file': async (call) => {
    const event = findEvent(call)
    if (!event) return refuse()
    const path = files.find(call.params.file ?? '', event.id)
    return path ? new Response(new Uint8Array(await readFile(path))) : new Response(null, { status: 404 })
  },
})
