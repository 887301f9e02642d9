// Where guests see their pictures: the page behind the link in a message, and the event's whole gallery.
import { setTimeout as wait } from 'node:timers/promises'
import { html, showPage } from '../html.ts'
import { sendPart } from '../sendPart.ts'
import type { Call, Service } from '../service.ts'
import { createDoor, isOpen, writeKey, writeTicket } from './access.ts'
import { openBackend } from './backend.ts'
import { findGallery, findPrinted, linkToAll, linkToOne, listGalleries } from './galleries.ts'
import { isAwaited, isGuestFile, sendDownload } from './guestFile.ts'
import { plainLook } from './look/readLook.ts'
import { keep, sendFile, sendStyles } from './pageFiles.ts'
import { showDoor } from './pages/door.ts'
import { showMessage } from './pages/message.ts'
import type { Visit } from './pages/page.ts'
import { showOwn, showWaiting } from './pages/single.ts'
import { sendNews, showSlideshow } from './pages/slideshow.ts'
import { showPicture } from './pages/viewer.ts'
import { showWall } from './pages/wall.ts'
import { type Found, openPictures } from './pictures.ts'
import { openReels } from './reels.ts'
import { openSmallPictures } from './smallPictures.ts'
import { wordsFor } from './words.ts'

export default {
  title: 'Web gallery',
  about: 'Shows guests the pictures that the booth has uploaded.',

  open({ settings, address, data }) {
    const galleries = listGalleries(settings)
    const pictures = openPictures(settings)
    const backend = openBackend(settings, data)
    const reels = openReels(backend)
    const door = createDoor()

    const show =
      (folder: string) =>
      async ({ request, params: { token = '' }, query }: Call) => {
        const words = wordsFor(request)
        const found = findGallery(galleries, `${folder}/${token}`, query)
        const printed = found ? undefined : findPrinted(galleries, token)
        if (printed) return leadTo(printed.path.replace(/.*\//, '') + linkToAll(printed))
        if (!found) return showNowhere(request)

        const { gallery, isOwn } = found
        // To refuse a script that doesn't stop must cost little, or guests wait for the backend behind it.
        const isRefused =
          !isOwn && request.method === 'POST' && door.isBusy(gallery, await door.readGuest(gallery, request))
        const look = (isRefused && backend.recallLook(gallery)) || (await backend.findLook(gallery))
        // Guests see their own picture whatever the backend does, but all others only when it can tell who may.
        const visit: Visit = {
          gallery,
          words,
          look: look ?? plainLook(gallery.title),
          isOpen: !!look && isOpen(request, gallery, look),
        }
        if (isOwn) return showOwnFile(visit, query, request)
        if (!look) return showMessage(visit, words.later, { status: 503, isPassing: true })
        // A display at the party goes on by itself when the gallery is shown again.
        if (look.isHidden) return showMessage(visit, words.hidden, { isPassing: query.has('slideshow') })
        if (!visit.isOpen) return enter(visit, request)
        return showAll(visit, query, request)
      }

    /** A picture or film of their own, or a show reel. */
    async function showOwnFile(visit: Visit, query: URLSearchParams, request: Request) {
      const { gallery, look } = visit
      const reel = query.get('reel')
      const name = reel || (query.get('file') ?? '')
      const link = linkToOne(gallery, reel ? { reel } : { file: name })
      const finding = reel ? reels.find(gallery, reel) : findFile(visit, name)
      if (query.has('save')) return save(await finding, request, link)
      if (reel && query.has('still')) return reels.sendStill(await finding)
      const [found, others] = await Promise.all([finding, visit.isOpen ? listOthers(visit, name) : []])
      if (typeof found === 'object') return showOwn(visit, found, link, others)
      // Without the file nothing leads on to the others: anybody can put another event's number into their link.
      if (found === 'silent') return showWaiting(visit, 503)
      if (isAwaited(name)) return showWaiting(visit, 202)
      return showMessage({ ...visit, isOpen: false }, look.notFound, { status: 404 })
    }

    const findFile = async ({ gallery }: Visit, name: string) =>
      isGuestFile(name) ? pictures.find(gallery, name) : 'missing'

    /** Nobody waits long for them: guests have come for their own picture. */
    const listOthers = async ({ gallery }: Visit, name: string) => {
      const all = await Promise.race([pictures.list(gallery), wait(1500)])
      return (all ?? []).filter((one) => one.name !== name).slice(0, 12)
    }

    /** Without the file it leads back to the picture's page, which says what is the matter. */
    async function save(found: Found, request: Request, page: string) {
      const file = typeof found === 'object' && (await sendDownload(found, request))
      return file || leadTo(page)
    }

    async function showAll(visit: Visit, query: URLSearchParams, request: Request) {
      const wanted = query.get('picture')
      if (wanted && query.has('save')) {
        return save(await findFile(visit, wanted), request, linkToAll(visit.gallery, { picture: wanted }))
      }
      const all = await pictures.list(visit.gallery)
      if (!all) return showMessage(visit, visit.words.later, { status: 503, isPassing: true })
      const known = query.get('known')
      if (query.has('slideshow')) return known === null ? showSlideshow(visit, all) : sendNews(visit, all, known)
      if (!wanted) return showWall(visit, all, request)
      const picture = all.find(({ name }) => name === wanted)
      return picture ? showPicture(visit, all, picture) : showMessage(visit, visit.look.notFound, { status: 404 })
    }

    async function enter(visit: Visit, request: Request) {
      const { gallery, look, words } = visit
      const ticket = new URL(request.url).searchParams.get('guest') ?? writeTicket(gallery)
      if (request.method !== 'POST' || !look.passcode) return showDoor(visit, ticket)
      switch (door.check(gallery, look.passcode, await door.readGuest(gallery, request))) {
        case 'busy':
          return showDoor(visit, ticket, { status: 429, message: words.tooManyTries })
        case 'wrong':
          return showDoor(visit, ticket, { status: 403, message: words.wrongPasscode })
        case 'right':
          return leadTo(new URL(request.url).search, { 'set-cookie': writeKey(gallery, look.passcode) })
      }
    }

    /** The booth's link to a show reel names the folders of the event's files. */
    function leadToReel({ request, params: { folder, user, event, name = '' } }: Call) {
      const gallery = galleries.find((one) => one.folder === `${folder}/${user}/${event}/`)
      if (!gallery) return showNowhere(request)
      const query = new URL(request.url).search.replace('?', '&')
      return leadTo(`../../../../../${gallery.path}${linkToOne(gallery, { reel: name })}${query}`)
    }

    const findById = (id = '') => galleries.find((gallery) => String(gallery.id) === id)

    /** Only files that the gallery shows: the backend has others, which are nobody's business. */
    async function sendUpload({ request, params: { event, id = '' } }: Call) {
      const gallery = findById(event)
      const file = gallery && backend.findUpload(gallery, id)
      const answer = file && (await sendPart(file.path, request.headers.get('range'), keep(file.type)))
      return answer ?? new Response(null, { status: 404 })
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
      'GET /:region/:folder/:user/:event/mirtelo/:name': leadToReel,
      'GET /test/:region/:folder/:user/:event/mirtelo/:name': leadToReel,
      'GET /small/*': openSmallPictures(galleries),
      'GET /page/:file': ({ params }) => sendFile(params.file),
      'GET /files/:event/:id/:name': sendUpload,
      'GET /styles/:event/:version': ({ params: { event, version } }) => {
        const gallery = findById(event)
        return sendStyles(gallery && backend.recallLook(gallery)?.styles, version)
      },
    }
  },
} satisfies Service

function showNowhere(request: Request) {
  const { language, missing } = wordsFor(request)
  return showPage(missing.title, html`<p>${missing.text}</p>`, { language, status: 404 })
}

/** The address is relative: guests may know the gallery by another name than it does itself. */
const leadTo = (location: string, headers?: Record<string, string>) =>
  new Response(null, { status: 303, headers: { location, ...headers } })
