// The protocol is explained in src/platform/internet/push.ts.
import { randomUUID } from 'node:crypto'
import { join } from 'node:path'
import type { PushMessage } from '../../src/platform/internet/push.ts'
import { openRecords } from '../calls.ts'
import type { Service } from '../service.ts'
import { type Sent, showDevices } from './page.ts'

export default {
  title: 'Push messages',
  about: 'Sends news to all booths, or to those of one language. They ask for them once a minute.',

  open({ data, settings }) {
    /** A device's topics after each change. */
    const changes = openRecords<{ token: string; topics: string[] }>(join(data, 'devices.jsonl'))
    // A later entry for the same token replaces the earlier one, so each device ends up with its
    // latest topics.
    const devices = new Map(changes.all().map(({ token, topics }) => [token, topics]))
    const sent = openRecords<Sent>(join(data, 'messages.jsonl'))

    // Booths send their topics with each request for messages, so an unchanged list is not written
    // again; otherwise the file would grow every minute. A new token is recorded even without
    // topics, because "undefined" differs from the empty string. Another order of the same topics
    // counts as a change.
    function setTopics(token: string, topics: string[]) {
      if (String(devices.get(token)) === String(topics)) return
      devices.set(token, topics)
      changes.add({ token, topics })
    }

    return {
      'GET /': () => showDevices(devices, sent.all()),
      /** From the page's form. */
      'POST /send': async ({ request }) => {
        const form = await request.formData()
        const read = (name: string) => String(form.get(name) ?? '')
        const message = { title: read('title'), body: read('body'), data: { link: read('link') } }
        sent.add({ id: randomUUID(), at: new Date().toISOString(), topic: read('topic'), ...message })
        // After a 303 the browser gets the page with GET, so reloading it doesn't send the message
        // twice.
        return new Response(null, { status: 303, headers: { location: './' } })
      },

      'POST /devices': () => {
        const token = randomUUID()
        setTopics(token, [])
        // The newest id lets a new device start after the old messages. When nothing was sent it
        // is undefined, and JSON leaves it out.
        return Response.json({ token, last: sent.all().at(-1)?.id })
      },
      'POST /messages': async ({ request }) => {
        const token = request.headers.get('authorization')?.replace('Bearer ', '') ?? ''
        if (!devices.has(token)) return new Response(null, { status: 401 })
        const { topics, last } = (await request.json()) as { topics: string[]; last?: string }
        setTopics(token, topics)
        // With the ids a, b, c and the last one b, the index 1 makes the slice start at 2, which
        // gives c. A missing or unknown id gives -1, so the slice starts at 0 and holds all
        // messages.
        const later = sent.all().slice(sent.all().findIndex(({ id }) => id === last) + 1)
        return Response.json(later.filter(({ topic }) => !topic || topics.includes(topic)) satisfies PushMessage[])
      },

      /** The second service only hears that a booth has started. */
      'POST /second': async ({ request }) =>
        new Response(null, {
          status: (await request.formData()).get('app_id') === settings.API_ONESIGNAL_ID ? 204 : 401,
        }),
    }
  },
} satisfies Service
