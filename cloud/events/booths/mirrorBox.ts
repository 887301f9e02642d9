import type { Routes } from '../../service.ts'
import { type FindEvent, refuse } from '../callers.ts'
import { account } from '../event.ts'

export const createMirrorBox = (findEvent: FindEvent): Routes => ({
  /** What a mirror box needs to work for the event. */
  'GET /:env/box_device': (call) => {
    const event = findEvent(call)
    return event && isOwner(event, Object.fromEntries(call.query))
      ? Response.json({ box_token: `box-${event.token}` })
      : refuse()
  },
  /** The box that an event has now, as it describes itself. */
  'POST /:env/box_device': async (call) => {
    const event = findEvent(call)
    return event && isOwner(event, await call.request.json().catch(() => undefined)) ? Response.json({}) : refuse()
  },
})

const isOwner = ({ id }: { id: string }, told?: { token?: unknown; id_event?: unknown }) =>
  told?.token === account.token && String(told.id_event) === id
