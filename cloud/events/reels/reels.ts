import { join } from 'node:path'
import { sendPart } from '../../sendPart.ts'
import type { Call, Context, Routes } from '../../service.ts'
import { account } from '../event.ts'
import type { OpenEvent } from '../events.ts'
import { isFormat, looks } from './looks.ts'
import { openOrders } from './orders.ts'
import { openPreviews } from './previews.ts'
import { readOrder } from './readOrder.ts'

/** Show reels: the looks that they can have, and the films that are made of an event's pictures when a booth orders one. */
export function openReels(context: Context, findEvent: (call: Call) => OpenEvent | undefined) {
  const address = `${context.address}/reels`
  const folder = join(context.data, 'reels')
  const orders = openOrders(folder, context.settings)
  const previews = openPreviews(join(folder, 'previews'))

  const listReels = (event: string) =>
    orders.listReady(event).map(({ id, name }) => ({ id, file: `${address}/${id}/${encodeURIComponent(name)}` }))

  const sendFilm = async (path: string | undefined, { request }: Call) =>
    (path && (await sendPart(path, request.headers.get('range'), { 'content-type': 'video/mp4' }))) ||
    new Response(null, { status: 404 })

  const routes: Routes = {
    'GET /:env/mirtelo/:userToken/:eventId': (call) => {
      const { userToken, eventId } = call.params
      const event = findEvent(call)
      return event && event.id === eventId && userToken === account.token
        ? Response.json(listReels(event.id))
        : refuse(403)
    },

    'GET /:env/mirtelo': (call) => {
      const size = call.query.get('size') ?? ''
      if (!findEvent(call)) return refuse(403)
      if (!isFormat(size)) return refuse(400)
      return Response.json(
        looks.map(({ name, id, options }) => ({
          thumb: `${address}/previews/${size}/${encodeURIComponent(name)}.mp4`,
          name,
          id,
          id_gallery: null,
          options,
        })),
      )
    },

    'POST /:env/mirtelo': async (call) => {
      const event = findEvent(call)
      if (!event) return refuse(403)
      const form = await call.request.formData().catch(() => new FormData())
      const order = await readOrder(form, event.id)
      return order ? Response.json({ reel: await orders.add(order) }) : refuse(400)
    },

    // Whoever has the address of a film may see it: nobody guesses the id in it.
    'GET /reels/:id/:name': (call) => sendFilm(orders.find(call.params.id, call.params.name), call),
    'GET /reels/previews/:format/:name': async (call) =>
      sendFilm(await previews.find(call.params.format, call.params.name), call),
  }
  return { routes, list: listReels }
}

const refuse = (status: 400 | 403) => Response.json({ message: 'This is not allowed.' }, { status })
