// Show reels: the looks that they can have, and the films that are made of an event's pictures when its booth orders one.
import { join } from 'node:path'
import { assetFolder } from '../../../host/paths.ts'
import { sendPart } from '../../sendPart.ts'
import type { Call, Context, Routes } from '../../service.ts'
import { account } from '../event.ts'
import type { OpenEvent } from '../events.ts'
import { openFFmpeg } from './film/ffmpeg.ts'
import { describeFields, idOf, looks } from './looks.ts'
import { openOrders } from './orders.ts'
import { findFormat } from './readOrder.ts'

/** Short films of the looks, with a folder for each format. */
const previews = join(assetFolder, 'reels')

/**
 * Sets up the orders and answers booths' calls. The caller gets the routes, and the list of an
 * event's finished films for use elsewhere.
 */
export function openReels(
  { address, data, settings, server }: Context,
  findEvent: (call: Call) => OpenEvent | undefined,
) {
  const folder = join(data, 'reels')
  // One signal ends FFmpeg and the orders together when the server closes. A reel under way then
  // stays an order instead of being marked as failed.
  const ended = new AbortController()
  server.once('close', () => ended.abort())
  const ffmpeg = openFFmpeg(join(folder, 'fonts'), ended.signal)
  const orders = openOrders(folder, settings, ffmpeg, ended.signal)

  const list = (event: string) =>
    orders
      .list(event, 'made')
      .map(({ id, name }) => ({ id, file: `${address}/reels/${id}/${encodeURIComponent(name)}` }))

  const routes: Routes = {
    'GET /:env/mirtelo/:user/:id': (call) => {
      const event = findEvent(call)
      const { user, id } = call.params
      // The event that the call belongs to must be the one in the path, so that a booth can't list
      // another event's reels.
      if (!event || event.id !== id || user !== account.token) return refuse(403)
      // Whoever has ordered them waits no longer.
      const failed = orders.list(event.id, 'failed').map(({ id, state }) => ({ id, state }))
      // Finished reels have a file, failed ones a state. Those still waiting are in neither list.
      return Response.json([...list(event.id), ...failed])
    },

    'GET /:env/mirtelo': (call) => {
      const format = findFormat(call.query.get('size') ?? '')
      if (!findEvent(call)) return refuse(403)
      if (!format) return refuse(400)
      // The id is the number that booths send back as "id_catalog" in an order.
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
      // A body that can't be read becomes an empty form, which has no token and is refused with
      // 403.
      const form = await call.request.formData().catch(() => new FormData())
      if (!event || form.get('token') !== account.token) return refuse(403)
      // Undefined stands for a form of which nothing can be made, such as one with an unknown look
      // or a useless logo.
      const reel = await orders.take(form, event.id)
      return reel ? Response.json({ reel }) : refuse(400)
    },

    // Films go to whoever has their address: nobody guesses a reel's id.
    'GET /reels/:id/:name': (call) => sendFilm(orders.find(call.params.id), call),
    'GET /reels/previews/:format/:name': (call) => {
      // Format and look are searched in the known ones, and the path is built from what was found,
      // not from the words of the address.
      const format = findFormat(call.params.format ?? '')
      const look = looks.find(({ name }) => `${name}.mp4` === call.params.name)
      return sendFilm(format && look && join(previews, format, `${look.name}.mp4`), call)
    },
  }
  return { routes, list }
}

const refuse = (status: 400 | 403) => Response.json({ message: 'This is not allowed.' }, { status })

/**
 * Without a path, or when nothing can be sent from it, the answer is 404.
 */
const sendFilm = async (path: string | undefined, { request }: Call) =>
  (path && (await sendPart(path, request.headers.get('range'), { 'content-type': 'video/mp4' }))) ||
  new Response(null, { status: 404 })
