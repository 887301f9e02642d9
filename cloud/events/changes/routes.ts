import type { Call, Routes } from '../../service.ts'
import { type FindEvent, refuse } from '../callers.ts'
import type { Changes } from './changes.ts'
import type { LiveChannel } from './liveChannel.ts'

/** What booths change in their event. */
export function createChangeRoutes(changes: Changes, channel: LiveChannel, findEvent: FindEvent): Routes {
  /** The event is missing when the form speaks of another one than its sender may change. */
  async function readForm(call: Call) {
    const event = findEvent(call)
    const form = await call.request.formData().catch(() => new FormData())
    return { event: form.get('id_event') === event?.id ? event : undefined, form }
  }

  return {
    /** Changes of settings. Those that the event doesn't have are left out of the answer. */
    'POST /:env/events': async (call) => {
      const { event, form } = await readForm(call)
      return event ? Response.json({ data: await changes.changeSettings(event, form) }) : refuse()
    },

    'POST /:env/media/templates': async (call) => {
      const { event, form } = await readForm(call)
      if (!event) return refuse()
      const template = await changes.addTemplate(event, form)
      return template ? Response.json({ data: template }) : new Response(null, { status: 400 })
    },

    'DELETE /:env/media/templates/:id': async (call) => {
      const event = findEvent(call)
      if (!event) return refuse()
      const isDeleted = await changes.deleteTemplate(event, Number(call.params.id))
      return isDeleted ? Response.json({}) : Response.json({}, { status: 404 })
    },

    /** For tests: how many milliseconds after an answer booths hear of its change; below 0, before it. */
    'POST /echo': async ({ request }) => {
      channel.setDelay(Number(await request.text()))
      return new Response(null, { headers: { 'access-control-allow-origin': '*' } })
    },
  }
}
