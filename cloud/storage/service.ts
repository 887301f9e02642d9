import { Html, html, showPage } from '../html.ts'
import { openObjects } from '../objects.ts'
import { sendPart } from '../sendPart.ts'
import type { Call, Service } from '../service.ts'
import { findSignatureFault } from './signature.ts'

const types = { jpg: 'image/jpeg', png: 'image/png', mp4: 'video/mp4' }

export default {
  title: 'Storage',
  about: 'Keeps the photos and videos that the booth uploads, and speaks S3.',

  open({ data, settings, address }) {
    const objects = openObjects(data)
    const key = { id: settings.NEW_AWS_ACCESS, secret: settings.NEW_AWS_SECRET }
    const nameOf = ({ storage, bucket, '*': key }: Call['params']) => `${storage}/${bucket}/${key}`

    return {
      'GET /': () => {
        const rows = objects.list().map(
          (name) => html`
            <tr>
              <td><a href="${address}/${new Html(encodeURI(name))}">${name}</a></td>
              <td>${Math.ceil(objects.sizeOf(name) / 1024)}&nbsp;KB</td>
            </tr>`,
        )
        return showPage('Storage', html`<table>${rows}</table>`)
      },

      'PUT /:storage/:bucket/*': async ({ request, params }) => {
        const fault = findSignatureFault(request, key)
        if (fault) return refuse(fault)
        await objects.put(nameOf(params), Buffer.from(await request.arrayBuffer()))
        return new Response()
      },

      /** Everybody may see a file; the list of them is for those who have the key. */
      'GET /:storage/:bucket/*': async ({ request, params, query }) => {
        if (params['*']) return sendFile(objects.pathOf(nameOf(params)), request.headers.get('range'))
        const fault = findSignatureFault(request, key)
        if (fault) return refuse(fault)
        const bucket = nameOf({ ...params, '*': '' })
        const found = objects
          .list(bucket + (query.get('prefix') ?? ''))
          .map((name) => name.slice(bucket.length))
          .filter((key) => key > (query.get('continuation-token') ?? ''))
        const page = found.slice(0, Number(query.get('max-keys') ?? 1000))
        const isTruncated = page.length < found.length
        return sendXml(html`
          <ListBucketResult>
            <KeyCount>${page.length}</KeyCount>
            <IsTruncated>${String(isTruncated)}</IsTruncated>
            ${isTruncated ? html`<NextContinuationToken>${page.at(-1) ?? ''}</NextContinuationToken>` : ''}
            ${page.map((key) => html`<Contents><Key>${key}</Key><Size>${objects.sizeOf(bucket + key)}</Size></Contents>`)}
          </ListBucketResult>`)
      },
    }
  },
} satisfies Service

const sendXml = ({ text }: Html, status = 200) =>
  new Response(`<?xml version="1.0" encoding="UTF-8"?>${text}`, {
    status,
    headers: { 'content-type': 'application/xml' },
  })

const refuse = (code: string) =>
  sendXml(html`<Error><Code>${code}</Code><Message>The request is not allowed.</Message></Error>`, 403)

async function sendFile(path: string, range: string | null) {
  const type = types[path.slice(path.lastIndexOf('.') + 1) as keyof typeof types] ?? 'application/octet-stream'
  return (
    (await sendPart(path, range, { 'content-type': type })) ??
    sendXml(html`<Error><Code>NoSuchKey</Code><Message>There is no such file.</Message></Error>`, 404)
  )
}
