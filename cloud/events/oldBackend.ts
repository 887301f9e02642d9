// The older backend: each event is an archive, and devices report when they begin and finish it.
import { join } from 'node:path'
import { pathToFileURL } from 'node:url'
import { packEvent } from '../../assets/events/packEvent.mjs'
import { zip } from '../../host/files/zip.ts'
import { assetFolder } from '../../host/paths.ts'
import type { Call, Routes } from '../service.ts'
import type { OldEvent } from './event.ts'
import { oldExamples } from './examples.ts'

/**
 * The slash at the end counts: a relative URL resolved against this one would otherwise replace
 * `art` instead of going below it.
 */
const art = pathToFileURL(join(assetFolder, 'art/'))

/**
 * `id` is text, to be compared with path parameters and kept in `closed`, while `code` keeps the
 * id as the description has it.
 */
export const oldEvents = [...oldExamples].map(([name, { about, accessKey, description }]) => ({
  name,
  about,
  title: description.event.name,
  id: String(description.event.id),
  code: { event_id: description.event.id, key: accessKey },
  accessKey,
  description,
}))

const pack = ({ event, ...more }: OldEvent['description']) =>
  zip(packEvent(`event${event.id}`, { event, ...more }, art))

/** `closed` holds the ids of events that were finished. */
export function openOldBackend(closed: Set<string>): Routes {
  // Id and key must both match. Without a key in the query, `get` gives null, which equals no
  // text.
  const find = ({ params, query }: Call) =>
    oldEvents.find(({ id, accessKey }) => id === params.id && accessKey === query.get('key'))

  return {
    /** The whole event, or only whether this device may use it. */
    'GET /old/wp-json/kvnac/v1/event/:id/': (call) => {
      const event = find(call)
      if (!event) return refuse('This key opens no event.', 403)
      // The archive is also sent for a finished event; only the short answer tells its status.
      return call.query.get('output') === 'zip'
        ? new Response(new Uint8Array(pack(event.description)), { headers: { 'content-type': 'application/zip' } })
        : Response.json({ id: event.id, status: closed.has(event.id) ? 'kvnac_finished' : 'kvnac_active' })
    },

    /** A new status, or the statistics. */
    'POST /old/wp-json/kvnac/v1/event/:id/': async (call) => {
      const event = find(call)
      if (!event) return refuse('This key opens no event.', 403)
      const status = call.query.get('status')
      if (status === 'kvnac_finished') closed.add(event.id)
      else if (status === 'kvnac_active') closed.delete(event.id)
      else if (status || !(await hasStatistics(call.request))) return refuse('This is no report.', 400)
      return Response.json({ id: event.id })
    },
  }
}

/**
 * A body that is no JSON counts as undefined, so the answer is false instead of an exception. An
 * empty `data` list is enough.
 */
async function hasStatistics(request: Request) {
  const body = await request.json().catch(() => undefined)
  return Array.isArray(body?.session_data?.data)
}

const refuse = (message: string, status: number) => Response.json({ message }, { status })
