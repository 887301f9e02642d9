import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { assetFolder } from '../../host/paths.ts'
import { html, showPage } from '../html.ts'
import type { Call, Routes, Service } from '../service.ts'
import { openObjects } from '../storage/objects.ts'
import { groups, scenes, styles } from './catalogue.ts'
import { cutOut } from './cutOut.ts'
import { createJobs } from './jobs.ts'
import { paint, type Size, type Wish } from './paint.ts'
import { formats, kinds, readFields, readSize } from './requests.ts'

/** The booth fetches each at once, and an evening has thousands. */
const KEPT = 20

export default {
  title: 'AI pictures',
  about:
    'Paints guests into scenes and styles, and cuts them out of their photo: here it is an oval, whoever is in it.',

  open({ address, settings, data }) {
    const pictures = new Map<string, { picture: Uint8Array; request: string }>()
    const previews = openObjects(data)
    const jobs = createJobs()

    /** Answers where a picture is from now on. */
    function keep(picture: Uint8Array, ending: 'jpg' | 'png', request: string) {
      const name = `${crypto.randomUUID()}.${ending}`
      pictures.set(name, { picture, request })
      for (const old of [...pictures.keys()].slice(0, -KEPT)) pictures.delete(old)
      return { image: `${address}/pictures/${name}` }
    }

    const forBooths = (routes: Routes): Routes =>
      Object.fromEntries(
        Object.entries(routes).map(([route, answer]) => [
          route,
          (call: Call) =>
            call.request.headers.get('authorization') === `Bearer ${settings.API_ZORVIK_TOKEN}`
              ? answer(call)
              : refuse('Who is calling?', 401),
        ]),
      )

    /** What a request wants, or why it gets nothing. */
    async function read(path: string, request: Request) {
      const fields = await readFields(request)
      const kind = kinds[path]
      const missing =
        kind?.texts?.find((name) => fields.texts[name] === undefined) ??
        kind?.files?.find((name) => !fields.files[name])
      if (missing) return { fault: `The field "${missing}" is missing.` }
      const wish = kind?.wish(fields)
      if (!wish) return { fault: 'There is no such scene or style.' }
      const size = readSize(fields)
      const make = async () => {
        const picture = await paint(wish, size)
        return picture && keep(picture, 'jpg', `${path} ${Object.values(fields.texts).join(', ')}`)
      }
      return { make }
    }

    const paintAtOnce = Object.keys(kinds)
      .filter((path) => path !== '/workflow')
      .map((path): [string, Routes[string]] => [
        `POST ${path}`,
        async ({ request }) => {
          const { make, fault } = await read(path, request)
          const made = await make?.()
          return made ? Response.json(made) : refuse(fault ?? 'A file is no picture.', 400)
        },
      ])

    const preview = (name: string) => `${address}/previews/${name}.jpg`

    /** Everything that can be seen before it is chosen, with the sample guest in it. */
    const samples = new Map<string, { wish: Wish; size: Size }>([
      ...scenes.flatMap(({ id, wish }) =>
        Object.entries(formats).map(([format, size]) => [`scene-${id}-${format}.jpg`, { wish, size }] as const),
      ),
      ...styles.map(({ id, wish }) => [`style-${id}.jpg`, { wish, size: formats.portrait as Size }] as const),
    ])

    return {
      ...forBooths({
        ...Object.fromEntries(paintAtOnce),

        'POST /rembg': async ({ request }) => {
          const { image } = (await readFields(request)).files
          const picture = image && (await cutOut(Buffer.from(image)))
          return picture
            ? Response.json(keep(picture, 'png', '/rembg'))
            : refuse('The field "image" holds no picture.', 400)
        },

        'GET /templates': () =>
          Response.json({
            templates: scenes.map(({ wish, ...scene }) => ({
              ...scene,
              preview: preview(`scene-${scene.id}-portrait`),
              preview_landscape: preview(`scene-${scene.id}-landscape`),
            })),
          }),

        'GET /workflow': () =>
          Response.json({
            filters: styles.map(({ wish, ...style }, priority) => ({
              ...style,
              priority,
              preview: preview(`style-${style.id}`),
            })),
            categories: groups,
          }),
        'POST /workflow': async ({ request }) => {
          const { make, fault } = await read('/workflow', request)
          if (!make) return refuse(fault, 400)
          return Response.json({ jobId: jobs.start(async () => (await make()) ?? { error: 'A file is no picture.' }) })
        },
        'GET /workflow/status/:id': ({ params }) => {
          const status = jobs.status(params.id ?? '')
          return status ? Response.json(status) : Response.json({ error: 'There is no such job.' }, { status: 404 })
        },
      }),

      /** From the page's form, and for tests. */
      'POST /jobs': async ({ request }) => {
        const end = (await readFields(request)).texts.end ?? ''
        jobs.setNext(end === 'error' || end === 'never' ? end : Number(end))
        return new Response(null, { status: 303, headers: { location: './' } })
      },

      'GET /': () =>
        showPage(
          'AI pictures',
          html`<table>${[...pictures]
            .reverse()
            .map(
              ([name, { request }]) => html`<tr><td>${request}</td><td><img src="pictures/${name}" /></td></tr>`,
            )}</table>`,
        ),

      'GET /pictures/:name': ({ params: { name = '' } }) => sendPicture(name, pictures.get(name)?.picture),

      'GET /previews/:name': async ({ params: { name = '' } }) => {
        const sample = samples.get(name)
        const stored = sample && (await previews.get(name))
        if (stored || !sample) return sendPicture(name, stored)
        const photo = await readFile(join(assetFolder, 'img/photo_example.png'))
        const picture = await paint({ ...sample.wish, photo }, sample.size)
        if (picture) await previews.put(name, Buffer.from(picture))
        return sendPicture(name, picture)
      },
    }
  },
} satisfies Service

const refuse = (message: string, status: number) => Response.json({ message }, { status })

const sendPicture = (name: string, picture?: Uint8Array) =>
  picture
    ? new Response(new Uint8Array(picture), {
        headers: { 'content-type': name.endsWith('.png') ? 'image/png' : 'image/jpeg' },
      })
    : refuse('There is no such picture.', 404)
