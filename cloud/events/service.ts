import { createCipheriv } from 'node:crypto'
import { readFile } from 'node:fs/promises'
import type { Settings } from '../../host/settings.ts'
import type { Call, Service } from '../service.ts'
import { openBanner } from './banner.ts'
import { createChanges } from './changes.ts'
import { drawPicture, type Listed, showCodes } from './codes.ts'
import { account } from './event.ts'
import { openEvents } from './events.ts'
import { openFiles } from './files.ts'
import { openLiveChannel } from './liveChannel.ts'
import { listNews } from './news.ts'
import { oldEvents, openOldBackend } from './oldBackend.ts'
import { listPrompts } from './prompts.ts'
import { openReels } from './reels/reels.ts'
import { sendAsset } from './sendAsset.ts'
import { showSettings } from './settingsPage.ts'

export default {
  title: 'Events',
  about: 'Where operators set up their events. Here are the codes that the booth scans to load them.',

  open(context) {
    const { address, settings, data } = context
    const files = openFiles(data)
    const events = openEvents(context, files)
    const listed: Listed[] = [...events, ...oldEvents]
    const channel = openLiveChannel(context, (id, authorization) =>
      events.some((event) => event.id === id && authorization === `Bearer ${event.token}`),
    )
    const changes = createChanges(files, channel)
    const banner = openBanner(context)
    /** By their ids. They open again when the local services are started again. */
    const closed = new Set(listed.filter(({ isClosed }) => isClosed).map(({ id }) => id))

    /** Services that fetch a file for the booth have the token in its address. */
    const findEvent = ({ request, query }: Call) => {
      const given = request.headers.get('authorization') ?? `Bearer ${query.get('access_token')}`
      return events.find(({ token }) => given === `Bearer ${token}`)
    }

    const reels = openReels(context, findEvent)

    const findById = ({ params }: Call) => events.find(({ id }) => id === params.id)

    /** The event is missing when the form speaks of another one than its sender may change. */
    async function readForm(call: Call) {
      const event = findEvent(call)
      const form = await call.request.formData().catch(() => new FormData())
      return { event: form.get('id_event') === event?.id ? event : undefined, form }
    }

    return {
      'GET /': () => showCodes(listed, closed, banner.show()),
      /** For tests: what each code says, by the event's name. */
      'GET /codes': () =>
        Response.json(Object.fromEntries(listed.map(({ name, code }) => [name, JSON.stringify(code)]))),
      'GET /codes/:picture': async ({ params }) => {
        const event = listed.find(({ name }) => `${name}.png` === params.picture)
        return event
          ? new Response(new Uint8Array(await drawPicture(event)), { headers: { 'content-type': 'image/png' } })
          : new Response(null, { status: 404 })
      },
      'POST /open/:id': ({ params: { id = '' } }) => {
        if (!listed.find((event) => event.id === id)?.isClosed) closed.delete(id)
        return new Response(null, { status: 303, headers: { location: '../' } })
      },

      'GET /settings/:id': (call) => {
        const event = findById(call)
        return event ? showSettings(event, reels.list(event.id)) : new Response(null, { status: 404 })
      },
      /** From the page's forms. */
      'POST /settings/:id': async (call) => {
        const event = findById(call)
        if (!event) return new Response(null, { status: 404 })
        const [changed] = await changes.changeSettings(event, await call.request.formData())
        return new Response(null, { status: 303, headers: { location: `${event.id}#${changed?.key ?? ''}` } })
      },
      'POST /settings/:id/example': async (call) => {
        const event = findById(call)
        if (event) await changes.startAgain(event)
        return new Response(null, { status: 303, headers: { location: `../${call.params.id}` } })
      },

      ...openOldBackend(closed),
      ...banner.routes,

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

      /** One entry of the statistics. */
      'POST /:env/analytics': async (call) => {
        const event = findEvent(call)
        const entry = await call.request.json().catch(() => undefined)
        if (!event || String(entry?.id_event) !== event.id) return refuse()
        return Response.json({})
      },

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

      /** The photos that show a face. Whoever calls themselves "Nobody" is in none. */
      'POST /:env/photo_indexer/search/:id': async ({ request, params, query }) => {
        const event = events.find(({ id }) => id === params.id)
        if (!event || request.headers.get('event-token') !== account.token) return refuse()
        const face = (await request.formData()).get('file')
        if (!query.has('name') || !(face instanceof File)) return Response.json({}, { status: 400 })
        const results = query.get('name') === 'Nobody' ? [] : [{ file: '1-20260912-200000.000-photo-4x6.jpg' }]
        return Response.json({ data: { results } })
      },

      ...reels.routes,

      /** Ideas for filters. */
      'GET /:env/prompts': (call) =>
        findEvent(call) ? Response.json(listPrompts(call.query.get('lang') ?? '')) : refuse(),

      'GET /:env/news': () => Response.json(listNews(address, settings)),
      'GET /news/friends.png': () => sendAsset('art/guests/friends.png'),

      'POST /:env/devices/check': () => Response.json({}),

      /** The credential for uploads to the account's storage. */
      'POST /:env/gallery/info': async ({ request }) => {
        const form = await request.formData()
        const token = form.get('version') === '1' ? settings.GALLERY_INFO_TOKEN : account.token
        if (form.get('token') !== token) return refuse()
        return Response.json({
          msg: encipher(JSON.stringify({ [settings.NEW_AWS_ACCESS]: settings.NEW_AWS_SECRET }), settings),
        })
      },
    }
  },
} satisfies Service

const isOwner = ({ id }: { id: string }, told?: { token?: unknown; id_event?: unknown }) =>
  told?.token === account.token && String(told.id_event) === id

const refuse = () => Response.json({ message: 'This is not allowed.' }, { status: 403 })

/** The booth has the key too. */
function encipher(text: string, { UPLOAD_CREDS_KEY, UPLOAD_CREDS_VECTOR }: Settings) {
  const vector = Buffer.concat([Buffer.from(UPLOAD_CREDS_VECTOR, 'hex'), Buffer.alloc(8)])
  const cipher = createCipheriv('aes-128-cbc', Buffer.from(UPLOAD_CREDS_KEY, 'hex'), vector)
  return cipher.update(text, 'utf8', 'base64') + cipher.final('base64')
}
