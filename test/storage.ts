// What other booths have put online, for tests that need no other booth.
import { AwsClient } from 'aws4fetch'
import { account } from '../cloud/events/event.ts'
import { linkToAll, listGalleries } from '../cloud/webgallery/galleries.ts'
import { readSettings } from '../host/settings.ts'
import type { Booth } from './booth.ts'

/** Keeps a file in the storage, as booths upload it. */
export async function putObject({ cloud }: Pick<Booth, 'cloud'>, key: string, content: Buffer) {
  const { NEW_AWS_ACCESS: accessKeyId, NEW_AWS_SECRET: secretAccessKey } = readSettings()
  const storage = new AwsClient({ accessKeyId, secretAccessKey, service: 's3', region: 'us-east-1' })
  const answer = await storage.fetch(`${cloud.address}/storage/us/${key}`, {
    method: 'PUT',
    body: new Uint8Array(content),
  })
  if (!answer.ok) throw new Error(`The upload failed: ${answer.status}`)
}

/** How the keys of an event's files begin. */
export const eventFolder = (event: number) => `${readSettings().STORAGE_BUCKET_US}/buckets_us/${account.id}/${event}`

/** Puts a photo or film and its thumbnail into an event's folder. */
export async function storeFile(booth: Pick<Booth, 'cloud'>, event: number, name: string, content: Buffer) {
  const folder = eventFolder(event)
  await putObject(booth, `${folder}/${name}`, content)
  await putObject(booth, `${folder}/thumbs/${name.replace(/\.(jpg|mp4)$/, '.png')}`, content)
}

/** The link to all pictures of an event. */
export function findGallery({ cloud }: Pick<Booth, 'cloud'>, event: number) {
  const gallery = listGalleries(readSettings()).find(({ id }) => id === event)
  return gallery ? `${cloud.address}/webgallery/${gallery.path}${linkToAll(gallery)}` : ''
}
