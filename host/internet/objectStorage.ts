// The storage in which the web gallery finds the events' files; it speaks S3. Requests are signed here: neither the
// booth's own credentials nor those of an event reach the page.
import { createDecipheriv } from 'node:crypto'
import { AwsV4Signer } from 'aws4fetch'
import { getMediaType } from '../../src/core/media/fileTypes.ts'
import type { OnProgress } from '../progress.ts'
import { type Done, reasonOf } from '../results.ts'
import type { Settings } from '../settings.ts'
import type { Http, HttpAnswer, HttpRequest } from './http.ts'

export type Bucket = {
  /** Which of the storages that the settings name. */
  storage: 'US' | 'EU' | 'OLD'
  id: string
  /** As signatures name it. */
  region: string
}

export type StoredObject = { Key: string; Size: number }

export type Listing = { objects: StoredObject[] } | { code: string; reason: string }

type Credentials = { accessKeyId: string; secretAccessKey: string }

export const createObjectStorage = (http: Http, settings: Settings) => {
  /** How far the storage's clock is ahead of this machine's, in milliseconds. */
  let ahead = 0

  async function send(
    { storage, id, region }: Bucket,
    path: string,
    credentials: Credentials,
    { method, headers, ...options }: HttpRequest,
    onProgress?: OnProgress,
  ): Promise<HttpAnswer> {
    try {
      // Encoded, so that no bucket's name can lead to another server.
      const address = settings[`STORAGE_${storage}`].replace('{bucket}', () => encodeURIComponent(id))
      const request = async () => {
        const datetime = new Date(Date.now() + ahead).toISOString().replace(/[:-]|\.\d{3}/g, '')
        const url = `${address}/${path}`
        const signed = await new AwsV4Signer({ ...credentials, method, url, service: 's3', region, datetime }).sign()
        const all = { ...headers, ...Object.fromEntries(signed.headers) }
        return http.request(signed.url.href, { ...options, method, headers: all }, onProgress)
      }
      const answer = await request()
      // Small PCs can have a wrong date all evening, and the storage refuses one that is 15 minutes off.
      const time = readTag(answer.text, 'Code') === 'RequestTimeTooSkewed' && Date.parse(answer.headers.date ?? '')
      if (!time) return answer
      ahead = time - Date.now()
      return await request()
    } catch (error) {
      return { status: 0, headers: {}, text: '', reason: reasonOf(error) }
    }
  }

  return {
    /**
     * Asks the backend for the credentials with which an event's files are uploaded. Answers them as they come, which is
     * enciphered: so the page can keep them for the event. Nothing when there are none.
     */
    fetchCredentials: async (backend: 'PROD' | 'DEV', eventID: string, userToken?: string) => {
      const answer = await http.request(`${settings[`NEW_API_KALVION_${backend}`]}/gallery/info`, {
        method: 'POST',
        parts: [
          { name: 'version', value: userToken === undefined ? '1' : '2' },
          { name: 'token', value: userToken ?? settings.GALLERY_INFO_TOKEN },
          { name: 'id_event', value: eventID },
        ],
      })
      try {
        const { msg } = JSON.parse(answer.text)
        if (answer.status !== 200 || typeof msg !== 'string' || !msg) return undefined
        decipher(msg, settings)
        return msg
      } catch {
        return undefined
      }
    },

    /** Stores a file of the booth under a key. `onProgress` learns each new percent. */
    upload: async (
      enciphered: string,
      file: string,
      bucket: Bucket,
      key: string,
      onProgress?: (percent: number) => void,
    ): Promise<Done> => {
      let credentials: Credentials
      try {
        const [[accessKeyId, secretAccessKey] = []] = Object.entries<string>(JSON.parse(decipher(enciphered, settings)))
        if (!accessKeyId || !secretAccessKey) throw new Error()
        credentials = { accessKeyId, secretAccessKey }
      } catch {
        // The error's own text could show them.
        return { ok: false, reason: 'the upload credentials are unreadable' }
      }
      const path = key.split('/').map(encodeURIComponent).join('/')
      // Browsers need it to show the file.
      const type = getMediaType(key) || 'application/octet-stream'
      let percent = 0
      const { status, text, reason, silent } = await send(
        bucket,
        path,
        credentials,
        // A slow line needs its time for what is still under way when the last byte has left.
        { method: 'PUT', headers: { 'content-type': type }, file, timeout: 120_000 },
        (done, total = 0) => {
          const next = Math.floor((100 * done) / total)
          if (next > percent) onProgress?.(next)
          percent = next
        },
      )
      if (status === 200) return { ok: true }
      return { ok: false, reason: reason ?? `${status} ${readTag(text, 'Code')}`, silent }
    },

    /** All objects whose keys begin with the prefix. The storage answers a thousand at a time. */
    list: async (bucket: Bucket, prefix: string): Promise<Listing> => {
      const credentials = { accessKeyId: settings.NEW_AWS_ACCESS, secretAccessKey: settings.NEW_AWS_SECRET }
      const objects: StoredObject[] = []
      let next = ''
      do {
        const query = new URLSearchParams({ 'list-type': '2', prefix, ...(next && { 'continuation-token': next }) })
        const { status, text, reason } = await send(bucket, `?${query}`, credentials, { method: 'GET' })
        if (status !== 200)
          return { code: readTag(text, 'Code') || String(status), reason: reason ?? readTag(text, 'Message') }
        for (const [, content = ''] of text.matchAll(/<Contents>(.*?)<\/Contents>/gs))
          objects.push({ Key: readTag(content, 'Key'), Size: Number(readTag(content, 'Size')) })
        next = readTag(text, 'IsTruncated') === 'true' ? readTag(text, 'NextContinuationToken') : ''
      } while (next)
      return { objects }
    },
  }
}

function decipher(text: string, { UPLOAD_CREDS_KEY, UPLOAD_CREDS_VECTOR }: Settings) {
  const vector = Buffer.concat([Buffer.from(UPLOAD_CREDS_VECTOR, 'hex'), Buffer.alloc(8)])
  const cipher = createDecipheriv('aes-128-cbc', Buffer.from(UPLOAD_CREDS_KEY, 'hex'), vector)
  const bytes = Buffer.concat([cipher.update(text, 'base64'), cipher.final()])
  return new TextDecoder('utf-8', { fatal: true }).decode(bytes)
}

const entities: Record<string, string> = { amp: '&', lt: '<', gt: '>', quot: '"', apos: "'" }

/** The text of the first element with this name, which holds no other elements; empty without one. */
export function readTag(xml: string, name: string) {
  const text = xml.split(`<${name}>`, 2)[1]?.split('</', 1)[0] ?? ''
  return text.replace(/&(?:#(\d+)|#x([\da-f]+)|(\w+));/gi, (whole, decimal, hex, name) =>
    name ? (entities[name] ?? whole) : String.fromCodePoint(decimal ? Number(decimal) : Number.parseInt(hex, 16)),
  )
}
