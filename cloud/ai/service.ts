import type { Service } from '../service.ts'
import { cutOut } from './cutOut.ts'

/** The booth fetches each at once, and an evening has thousands. */
const KEPT = 20

export default {
  title: 'AI pictures',
  about: 'Cuts guests out of their photo: here it is an oval, whoever is in it.',

  open({ address, settings }) {
    const pictures = new Map<string, Buffer>()

    return {
      'POST /rembg': async ({ request }) => {
        if (request.headers.get('authorization') !== `Bearer ${settings.API_ZORVIK_TOKEN}`)
          return refuse('Who is calling?', 401)
        const image = (await request.formData()).get('image')
        const picture = image instanceof File ? await cutOut(Buffer.from(await image.arrayBuffer())) : undefined
        if (!picture) return refuse('The field "image" holds no picture.', 400)
        const name = `${crypto.randomUUID()}.png`
        pictures.set(name, picture)
        for (const old of [...pictures.keys()].slice(0, -KEPT)) pictures.delete(old)
        return Response.json({ image: `${address}/pictures/${name}` })
      },

      'GET /pictures/:name': ({ params: { name = '' } }) => {
        const picture = pictures.get(name)
        return picture
          ? new Response(new Uint8Array(picture), { headers: { 'content-type': 'image/png' } })
          : refuse('There is no such picture.', 404)
      },
    }
  },
} satisfies Service

const refuse = (message: string, status: number) => Response.json({ message }, { status })
