import type { Routes } from '../../service.ts'
import { type FindEvent, refuse } from '../callers.ts'

/** What booths tell of themselves and of their guests' photos. */
export const createReports = (findEvent: FindEvent): Routes => ({
  'POST /:env/devices/check': () => Response.json({}),

  /** One entry of the statistics. */
  'POST /:env/analytics': async (call) => {
    const event = findEvent(call)
    const entry = await call.request.json().catch(() => undefined)
    if (!event || String(entry?.id_event) !== event.id) return refuse()
    return Response.json({})
  },
})
