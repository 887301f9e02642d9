// Where guests see their pictures: the page behind the link in a message, and the event's whole gallery.
import { createHash } from 'node:crypto'
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { AwsClient } from 'aws4fetch'
import { assetFolder } from '../../host/paths.ts'
import { account } from '../events/event.ts'
import { examples, oldExamples } from '../events/examples.ts'
import { html, showPage } from '../html.ts'
import type { Call, Service } from '../service.ts'
import { type EventLook, showEventPage } from './page.ts'
import { wordsFor } from './words.ts'

type Gallery = EventLook & {
  /** Its address below the service's. */
  path: string
  /** The query for the whole gallery. */
  all: string
  /** The query for a file, which its name follows. */
  one: string
  /** Where the booth puts the files. */
  storage: string
  folder: string
}

/** The code in a gallery's link. */
const codeOf = (id: number) => createHash('md5').update(`${id}${account.id}`).digest('hex')

export default {
  title: 'Web gallery',
  about: 'Shows guests the pictures that the booth has uploaded.',

  open({ settings, address }) {
    const findStorage = (region: 'US' | 'EU' | 'OLD', bucket: string) =>
      settings[`STORAGE_${region}`].replace('{bucket}', bucket)
    const galleries: Gallery[] = [
      ...[...examples.values()].map(({ id, settings: look }) => ({
        id,
        settings: look,
        path: `public/${account.token}`,
        all: `?uid=${codeOf(id)}`,
        one: `?next=${id}&file=`,
        storage: findStorage(account.bucket, settings[`STORAGE_BUCKET_${account.bucket}`]),
        folder: `buckets_${account.bucket.toLowerCase()}/${account.id}/${id}/`,
      })),
      ...[...oldExamples.values()].map(({ description: { event, sharing } }) => ({
        id: event.id,
        settings: { event_name: event.name },
        path: `old/public/${sharing.gallery.token}`,
        all: '?',
        one: '?file=',
        storage: findStorage('OLD', sharing.gallery.amazon_bucket_id),
        folder: sharing.gallery.amazon_prefix,
      })),
    ]
    const client = new AwsClient({
      accessKeyId: settings.NEW_AWS_ACCESS,
      secretAccessKey: settings.NEW_AWS_SECRET,
      service: 's3',
      region: 'us-east-1',
      retries: 0,
    })

    /** The names of the event's files, the latest first. */
    async function listFiles({ storage, folder }: Gallery) {
      const answer = await client.fetch(`${storage}/?list-type=2&prefix=${encodeURIComponent(folder)}`)
      return [...(await answer.text()).matchAll(/<Key>(.*?)<\/Key>/g)]
        .map(([, key = '']) => key.slice(folder.length))
        .filter((name) => !name.includes('/'))
        .sort((one, other) => timeOf(other).localeCompare(timeOf(one)))
    }

    async function showFile(event: Gallery, name: string, request: Request) {
      const words = wordsFor(request)
      const source = `${event.storage}/${event.folder}${encodeURIComponent(name)}`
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
            <a href="${event.all}">${words.all}</a>
          </nav>`,
        { words },
      )
    }

    async function showGallery(event: Gallery, request: Request) {
      const words = wordsFor(request)
      const pictures = (await listFiles(event)).map((name) => {
        const thumbnail = `thumbs/${name.replace(/\.(jpg|mp4)$/, '.png')}`
        const source = `${event.storage}/${event.folder}${thumbnail}`
        return html`
          <a href="${event.one}${encodeURIComponent(name)}">
            <img src="${source}" alt="${words.picture}" loading="lazy" />
          </a>`
      })
      return showEventPage(
        event,
        pictures.length ? html`<main class="gallery">${pictures}</main>` : html`<h1>${words.none}</h1>`,
        { words },
      )
    }

    const show =
      (folder: string) =>
      ({ request, params, query }: Call) => {
        const asked = `?${query}`
        const event = galleries.find(
          ({ path, all, one }) => path === `${folder}/${params.token}` && (asked === all || asked.startsWith(one)),
        )
        const name = query.get('file') ?? ''
        if (!event || name.includes('/')) {
          const { title, text } = wordsFor(request).missing
          return showPage(title, html`<p>${text}</p>`, { status: 404 })
        }
        return name ? showFile(event, name, request) : showGallery(event, request)
      }

    return {
      'GET /': () => {
        const rows = galleries.map(
          ({ path, all, settings }) =>
            html`<tr><td><a href="${address}/${path}${all}">${String(settings.event_name)}</a></td></tr>`,
        )
        return showPage('Web galleries', html`<table>${rows}</table>`)
      },
      'GET /public/:token': show('public'),
      'GET /test/public/:token': show('public'),
      'GET /old/public/:token': show('old/public'),
      'GET /logo/:event': async ({ params }) => {
        const logo = galleries.find(({ id }) => String(id) === params.event)?.settings.app_branding_event_logo
        if (!logo) return new Response(null, { status: 404 })
        const picture = await readFile(join(assetFolder, 'art', String(logo)))
        return new Response(new Uint8Array(picture), { headers: { 'content-type': 'image/png' } })
      },
    }
  },
} satisfies Service

/** A file's name begins with the session's number, then its date and time. */
const timeOf = (name: string) => name.slice(name.indexOf('-') + 1)
