// Show reels: the looks that they can have, and the films that are made of an event's pictures when its booth orders one.
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { sendPart } from '../../sendPart.ts'
import type { Call, Context, Routes } from '../../service.ts'
import { account } from '../event.ts'
import type { OpenEvent } from '../events.ts'
import { type FFmpeg, openFFmpeg } from './film/ffmpeg.ts'
import { describeFields, idOf, looks } from './looks.ts'
import { openOrders } from './orders.ts'
import { openPreviews } from './previews.ts'
import { findFormat } from './readOrder.ts'

/** Booths leave a server that says nothing for 30 seconds, but let it send them on five times. */
const PATIENCE = 20_000

export function openReels(
  { address, data, settings, server }: Context,
  findEvent: (call: Call) => OpenEvent | undefined,
) {
  const folder = join(data, 'reels')
  const ended = new AbortController()
  server.once('close', () => ended.abort())
  const ffmpeg = openFFmpeg(join(folder, 'fonts'), ended.signal)
  const previews = openPreviews(join(folder, 'previews'), ffmpeg.forWaiting)
  const makeScene: FFmpeg = async (args, place) => {
    // Somebody at a booth waits for them.
    await previews.made()
    return ffmpeg.forLater(args, place)
  }
  const orders = openOrders(folder, settings, makeScene, ended.signal)

  const list = (event: string) =>
    orders.listMade(event).map(({ id, name }) => ({ id, file: `${address}/reels/${id}/${encodeURIComponent(name)}` }))

  const routes: Routes = {
    'GET /:env/mirtelo/:user/:id': (call) => {
      const event = findEvent(call)
      const { user, id } = call.params
      return event && event.id === id && user === account.token ? Response.json(list(event.id)) : refuse(403)
    },

    'GET /:env/mirtelo': (call) => {
      const format = findFormat(call.query.get('size') ?? '')
      if (!findEvent(call)) return refuse(403)
      if (!format) return refuse(400)
      const describe = (look: (typeof looks)[number]) => ({
        thumb: `${address}/reels/previews/${format}/${encodeURIComponent(look.name)}.mp4`,
        name: look.name,
        id: Number(idOf(look)),
        id_gallery: null,
        options: describeFields(look),
      })
      return Response.json(looks.map(describe))
    },

    'POST /:env/mirtelo': async (call) => {
      const event = findEvent(call)
      const form = await call.request.formData().catch(() => new FormData())
      if (!event || form.get('token') !== account.token) return refuse(403)
      const reel = await orders.take(form, event.id)
      return reel ? Response.json({ reel }) : refuse(400)
    },

    // Films go to whoever has their address: nobody guesses a reel's id.
    'GET /reels/:id/:name': (call) => sendFilm(orders.find(call.params.id), call),
    'GET /reels/previews/:format/:name': async (call) => {
      const { format, name } = call.params
      const preview = previews.find(format, name).then((path) => sendFilm(path, call))
      return Promise.race([preview, wait(PATIENCE, undefined, { ref: false }).then(() => askAgain(call))])
    },
  }
  return { routes, list }
}

/** The address must be another one each time: the same one twice would count as a circle. */
const askAgain = ({ request, query }: Call) =>
  new Response(null, {
    status: 307,
    headers: { location: `${new URL(request.url).pathname}?time=${Number(query.get('time') ?? 1) + 1}` },
  })

const refuse = (status: 400 | 403) => Response.json({ message: 'This is not allowed.' }, { status })

const sendFilm = async (path: string | undefined, { request }: Call) =>
  (path && (await sendPart(path, request.headers.get('range'), { 'content-type': 'video/mp4' }))) ||
  new Response(null, { status: 404 })
