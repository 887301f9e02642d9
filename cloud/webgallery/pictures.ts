import { AwsClient } from 'aws4fetch'
import type { Settings } from '../../host/settings.ts'
import { isVideo } from '../../src/core/media/fileTypes.ts'
import type { Gallery } from './galleries.ts'

export type Picture = {
  name: string
  /** Addresses of the file and of its small picture. */
  source: string
  small: string
  isFilm: boolean
  width: number
  height: number
}

const PATIENCE = 5000

/** Reads what the booth has put into the storage. */
export function openPictures({ NEW_AWS_ACCESS, NEW_AWS_SECRET }: Settings) {
  const client = new AwsClient({
    accessKeyId: NEW_AWS_ACCESS,
    secretAccessKey: NEW_AWS_SECRET,
    service: 's3',
    region: 'us-east-1',
    retries: 0,
  })

  const describe = ({ storage, folder }: Gallery, name: string): Picture => ({
    name,
    source: `${storage}/${folder}${encodeURIComponent(name)}`,
    small: `${storage}/${folder}thumbs/${encodeURIComponent(name.replace(/\.(jpg|mp4)$/, '.png'))}`,
    isFilm: isVideo(name),
    width: 2,
    height: 3,
  })

  return {
    /** All pictures and films of the event, the latest first. */
    async list(gallery: Gallery) {
      const { storage, folder } = gallery
      const answer = await client.fetch(`${storage}/?list-type=2&prefix=${encodeURIComponent(folder)}`)
      return [...(await answer.text()).matchAll(/<Key>(.*?)<\/Key>/g)]
        .map(([, key = '']) => key.slice(folder.length))
        .filter((name) => !name.includes('/'))
        .sort((one, other) => timeOf(other).localeCompare(timeOf(one)))
        .map((name) => describe(gallery, name))
    },

    /** The storage may not have it yet, or not answer at all. */
    async find(gallery: Gallery, name: string): Promise<Picture | 'missing' | 'silent'> {
      const picture = describe(gallery, name)
      // Only whoever has the key hears that a file isn't there. Others are refused.
      const ask = client.fetch(picture.source, { method: 'HEAD', signal: AbortSignal.timeout(PATIENCE) })
      const answer = await ask.catch(() => undefined)
      if (answer?.ok) return picture
      return answer?.status === 404 ? 'missing' : 'silent'
    },
  }
}

/** A file's name begins with the session's number, then its date and time. */
const timeOf = (name: string) => name.slice(name.indexOf('-') + 1)
