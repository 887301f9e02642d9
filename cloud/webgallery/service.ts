// Where guests see their pictures: the page behind the link in a message, and the event's whole gallery.
import { createHash } from 'node:crypto'
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { AwsClient } from 'aws4fetch'
import { assetFolder } from '../../host/paths.ts'
import { account, type Event } from '../events/event.ts'
import { examples } from '../events/examples.ts'
import { html, showPage } from '../html.ts'
import type { Call, Service } from '../service.ts'
import { showEventPage } from './page.ts'
import { wordsFor } from './words.ts'

const events = [...examples.values()]

/** The code in a gallery's link. */
const codeOf = ({ id }: Event) => createHash('md5').update(`${id}${account.id}`).digest('hex')
const galleryOf = (event: Event) => `?uid=${codeOf(event)}`

export default {
  title: 'Web gallery',
  about: 'Shows guests the pictures that the booth has uploaded.',

  open({ settings, address }) {
    const storage = settings[`STORAGE_${account.bucket}`].replace(
      '{bucket}',
      settings[`STORAGE_BUCKET_${account.bucket}`],
    )
    const folderOf = ({ id }: Event) => `buckets_${account.bucket.toLowerCase()}/${account.id}/${id}`
    const fileAddress = (event: Event, name: string) => `${storage}/${folderOf(event)}/${encodeURIComponent(name)}`
    const client = new AwsClient({
      accessKeyId: settings.NEW_AWS_ACCESS,
      secretAccessKey: settings.NEW_AWS_SECRET,
      service: 's3',
      region: 'us-east-1',
      retries: 0,
    })

    /** The names of the event's files, the latest first. */
    async function listFiles(event: Event) {
      const prefix = `${folderOf(event)}/`
      const answer = await client.fetch(`${storage}/?list-type=2&prefix=${encodeURIComponent(prefix)}`)
      return [...(await answer.text()).matchAll(/<Key>(.*?)<\/Key>/g)]
        .map(([, key = '']) => key.slice(prefix.length))
        .filter((name) => !name.includes('/'))
        .sort((one, other) => timeOf(other).localeCompare(timeOf(one)))
    }

    async function showFile(event: Event, name: string, request: Request) {
      const words = wordsFor(request)
      const source = fileAddress(event, name)
      const { ok } = await fetch(source, { method: 'HEAD' })
      // A guest can be quicker than the booth's internet.
      if (!ok) return showEventPage(event, html`<h1>${words.soon}</h1><p>${words.wait}</p>`, { words, refresh: 3 })
      const picture = name.endsWith('.mp4')
        ? html`<video src="${source}" autoplay loop muted playsinline controls></video>`
        : html`<img src="${source}" alt="${words.picture}" />`
      return showEventPage(
        event,
        html`
          <main class="picture">${picture}</main>
          <nav>
            <a class="main" href="${source}" download="${name}">${words.save}</a>
            <a href="${galleryOf(event)}">${words.all}</a>
          </nav>`,
        { words },
      )
    }

    async function showGallery(event: Event, request: Request) {
      const words = wordsFor(request)
      const pictures = (await listFiles(event)).map((name) => {
        const thumbnail = `thumbs/${name.replace(/\.(jpg|mp4)$/, '.png')}`
        const source = `${storage}/${folderOf(event)}/${thumbnail}`
        return html`
          <a href="?next=${event.id}&file=${encodeURIComponent(name)}">
            <img src="${source}" alt="${words.picture}" loading="lazy" />
          </a>`
      })
      return showEventPage(
        event,
        pictures.length ? html`<main class="gallery">${pictures}</main>` : html`<h1>${words.none}</h1>`,
        { words },
      )
    }

    const show = ({ request, params, query }: Call) => {
      const event = events.find((event) => query.get('next') === String(event.id) || query.get('uid') === codeOf(event))
      const name = query.get('file') ?? ''
      if (!event || params.token !== account.token || name.includes('/')) {
        const { title, text } = wordsFor(request).missing
        return showPage(title, html`<p>${text}</p>`, { status: 404 })
      }
      return name ? showFile(event, name, request) : showGallery(event, request)
    }

    return {
      'GET /': () => {
        const rows = events.map(
          (event) => html`
            <tr>
              <td><a href="${address}/public/${account.token}${galleryOf(event)}">${event.settings.event_name as string}</a></td>
            </tr>`,
        )
        return showPage('Web galleries', html`<table>${rows}</table>`)
      },
      'GET /public/:token': show,
      'GET /test/public/:token': show,
      'GET /logo/:event': async ({ params }) => {
        const logo = events.find(({ id }) => String(id) === params.event)?.settings.app_branding_event_logo
        if (!logo) return new Response(null, { status: 404 })
        const picture = await readFile(join(assetFolder, 'art', String(logo)))
        return new Response(new Uint8Array(picture), { headers: { 'content-type': 'image/png' } })
      },
    }
  },
} satisfies Service

/** A file's name begins with the session's number, then its date and time. */
const timeOf = (name: string) => name.slice(name.indexOf('-') + 1)
