// Where guests see their pictures: the page behind the link in a message, and the event's whole gallery.
import { html, showPage } from '../html.ts'
import { sendPart } from '../sendPart.ts'
import type { Call, Service } from '../service.ts'
import { isOpen, writeKey } from './access.ts'
import { openBackend } from './backend.ts'
import { keep, sendFile, sendStyles } from './files.ts'
import { findGallery, findShortened, linkToAll, listGalleries } from './galleries.ts'
import { plainLook } from './look/readLook.ts'
import { showDoor } from './pages/door.ts'
import type { Visit } from './pages/page.ts'
import { showOwn, showWaiting } from './pages/single.ts'
import { showSlideshow } from './pages/slideshow.ts'
import { showPicture } from './pages/viewer.ts'
import { showMessage, showWall } from './pages/wall.ts'
import { openPictures } from './pictures.ts'
import { wordsFor } from './words.ts'

export default {
  title: 'Web gallery',
  about: 'Shows guests the pictures that the booth has uploaded.',

  open({ settings, address, data }) {
    const galleries = listGalleries(settings)
    const pictures = openPictures(settings)
    const backend = openBackend(settings, data)

    const show =
      (folder: string) =>
      async ({ request, params: { token = '' }, query }: Call) => {
        const words = wordsFor(request)
        const found = findGallery(galleries, `${folder}/${token}`, query)
        const shortened = found ? undefined : findShortened(galleries, folder, token, query)
        if (shortened) return leadTo(`${address}/${shortened.path}${linkToAll(shortened)}`)
        if (!found) return showPage(words.missing.title, html`<p>${words.missing.text}</p>`, { status: 404 })

        const { gallery, isOwn } = found
        const look = await backend.findLook(gallery)
        // Guests see their own picture whatever the backend does, but all others only when it can tell who may.
        const visit: Visit = {
          gallery,
          words,
          look: look ?? plainLook(gallery.title),
          isOpen: !!look && isOpen(request, gallery, look),
        }
        if (isOwn) return showOwnFile(visit, query.get('file') ?? '')
        if (!look) return showMessage(visit, words.later, { status: 503, refresh: 5 })
        if (look.isHidden) return showMessage(visit, words.hidden)
        if (!visit.isOpen) return enter(visit, request)
        return showAll(visit, query, request)
      }

    async function showOwnFile(visit: Visit, name: string) {
      if (name.includes('/')) return showMessage(visit, visit.look.notFound, { status: 404 })
      const picture = await pictures.find(visit.gallery, name)
      const all = (visit.isOpen && (await pictures.list(visit.gallery))) || []
      const others = all.filter((one) => one.name !== name)
      return picture ? showOwn(visit, picture, others.slice(0, 12)) : showWaiting(visit, others.slice(0, 12))
    }

    async function showAll(visit: Visit, query: URLSearchParams, request: Request) {
      const all = await pictures.list(visit.gallery)
      if (!all) return showMessage(visit, visit.words.later, { status: 503, refresh: 5 })
      if (query.has('slideshow')) return showSlideshow(visit, all)
      const wanted = query.get('picture')
      if (!wanted) return showWall(visit, all, request)
      const picture = all.find(({ name }) => name === wanted)
      return picture ? showPicture(visit, all, picture) : showMessage(visit, visit.look.notFound, { status: 404 })
    }

    async function enter(visit: Visit, request: Request) {
      const { gallery, look } = visit
      if (request.method !== 'POST') return showDoor(visit, false)
      const given = (await request.formData().catch(() => undefined))?.get('passcode')
      if (!look.passcode || given !== look.passcode) return showDoor(visit, true)
      return leadTo(request.url, { 'set-cookie': writeKey(gallery, look.passcode) })
    }

    const findById = (id = '') => galleries.find((gallery) => String(gallery.id) === id)

    /** Only files that the gallery shows: the backend has others, which are nobody's business. */
    async function sendUpload({ request, params: { event, id = '' } }: Call) {
      const gallery = findById(event)
      const file = gallery && (await backend.readUpload(gallery, id))
      return file
        ? sendPart(file.content, request.headers.get('range'), keep(file.type))
        : new Response(null, { status: 404 })
    }

    return {
      'GET /': () => {
        const rows = galleries.map((gallery) => {
          const link = `${address}/${gallery.path}${linkToAll(gallery)}`
          return html`<tr><td><a href="${link}">${gallery.title}</a></td></tr>`
        })
        return showPage('Web galleries', html`<table>${rows}</table>`)
      },
      '/public/:token': show('public'),
      '/test/public/:token': show('public'),
      '/old/public/:token': show('old/public'),
      'GET /page/:file': ({ params }) => sendFile(params.file),
      'GET /files/:event/:id/:name': sendUpload,
      'GET /styles/:event/:version': ({ params: { event, version } }) => {
        const gallery = findById(event)
        return sendStyles(gallery && backend.recallLook(gallery)?.styles, version)
      },
    }
  },
} satisfies Service

const leadTo = (location: string, headers?: Record<string, string>) =>
  new Response(null, { status: 303, headers: { location, ...headers } })
