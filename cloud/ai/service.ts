import type { Call, Routes, Service } from '../service.ts'
import { groups, nameExample, nameScene, nameStyle, scenes, styles } from './catalogue.ts'
import { createJobs } from './jobs.ts'
import { type Picture, showPictures } from './page.ts'
import { findPreview } from './previews.ts'
import { kinds, readRequest } from './requests.ts'

/** The booth fetches each at once, and an evening has thousands. */
const KEPT = 20

export default {
  title: 'AI pictures',
  about: 'Puts guests into scenes and styles, and cuts them out of their photo: here it is an oval, whoever is in it.',

  open({ address, settings }) {
    const pictures = new Map<string, Picture>()
    const jobs = createJobs()
    const isBooth = ({ request }: Call) =>
      request.headers.get('authorization') === `Bearer ${settings.API_ZORVIK_TOKEN}`

    function keep(picture: Picture) {
      const name = `${crypto.randomUUID()}.${isPng(picture.content) ? 'png' : 'jpg'}`
      pictures.set(name, picture)
      for (const old of [...pictures.keys()].slice(0, -KEPT)) pictures.delete(old)
      return { image: `${address}/pictures/${name}` }
    }

    /** Begins a picture. When it can't, the fault is the request's. */
    async function begin(path: string, request: Request) {
      const { sent, size, fault } = await readRequest(path, request)
      const picture = sent && kinds[path]?.make(sent, size)
      if (!picture) return { fault: fault ?? 'There is no such scene or style.' }
      const made = picture.then((content) => (content ? keep({ content, path, sent: sent.texts }) : undefined))
      return { made }
    }

    const paintAtOnce =
      (path: string) =>
      async ({ request }: Call) => {
        const { made, fault } = await begin(path, request)
        const result = await made
        return result ? Response.json(result) : refuse(fault ?? noPicture)
      }

    const preview = (name: string) => `${address}/previews/${name}`

    const forBooths: Routes = {
      'GET /templates': () =>
        Response.json({
          templates: scenes.map(({ id, name, category }) => ({
            id,
            name,
            category,
            preview: preview(nameScene(id, 'portrait')),
            preview_landscape: preview(nameScene(id, 'landscape')),
          })),
        }),
      'GET /workflow': () =>
        Response.json({
          filters: styles.map(({ wish, ...style }, priority) => ({
            ...style,
            priority,
            preview: preview(nameStyle(style.id)),
            preview_filter: preview(nameExample(style.id)),
          })),
          categories: groups,
        }),
      'GET /workflow/status/:id': ({ params }) => {
        const status = jobs.status(params.id)
        return status ? Response.json(status) : Response.json({ error: 'There is no such job.' }, { status: 404 })
      },
      ...Object.fromEntries(Object.keys(kinds).map((path) => [`POST ${path}`, paintAtOnce(path)])),
      'POST /workflow': async ({ request }) => {
        const { made, fault } = await begin('/workflow', request)
        return made
          ? Response.json({ jobId: jobs.start(made.then((result) => result ?? { error: noPicture })) })
          : refuse(fault)
      },
    }

    return {
      'GET /': () => showPictures(pictures, jobs.currentEnd()),
      /** From the page's form, and for tests. */
      'POST /jobs': async ({ request }) => {
        jobs.setEnd(String((await request.formData()).get('end')))
        return new Response(null, { status: 303, headers: { location: './' } })
      },
      'GET /pictures/:name': ({ params: { name = '' } }) => sendPicture(pictures.get(name)?.content),
      'GET /previews/:name': async ({ params: { name = '' } }) => sendPicture(await findPreview(name)),
      ...Object.fromEntries(
        Object.entries(forBooths).map(([route, answer]): [string, Routes[string]] => [
          route,
          (call) => (isBooth(call) ? answer(call) : refuse('Who is calling?', 401)),
        ]),
      ),
    }
  },
} satisfies Service

const noPicture = 'A file is no picture.'

const refuse = (message: string, status = 400) => Response.json({ message }, { status })

const isPng = (content: Uint8Array) => content[0] === 0x89

const sendPicture = (content?: Uint8Array) =>
  content
    ? new Response(new Uint8Array(content), {
        headers: { 'content-type': isPng(content) ? 'image/png' : 'image/jpeg' },
      })
    : refuse('There is no such picture.', 404)
