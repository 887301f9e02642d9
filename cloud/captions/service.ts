/*
 * Answers a guest's photo and its captions by fetching the photo, having writeOn draw the texts,
 * and returning the PNG inside the JSON as a data URL.
 */
import type { Call, Service } from '../service.ts'
import { type Caption, writeOn } from './writeOn.ts'

export default {
  title: 'Captions',
  about: 'Writes the words of guests on the frame of their photo.',

  open() {
    const create = async ({ request }: Call) => {
      const { image, cardData } = (await request.json()) as { image: string; cardData: string }
      // The address holds a credential, which an error would print.
      const frame = await fetch(image).catch(() => undefined)
      // Still comes with status 200, so callers have to look at success in the body.
      if (!frame?.ok) return Response.json({ success: false })
      const picture = await writeOn(Buffer.from(await frame.arrayBuffer()), JSON.parse(cardData) as Caption[])
      return Response.json({ success: true, data: `data:image/png;base64,${picture.toString('base64')}` })
    }
    return { 'POST /create': create, 'POST /test/create': create }
  },
} satisfies Service
