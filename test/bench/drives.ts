// An operator takes the evening's photos home.
import { randomBytes } from 'node:crypto'
import { mkdir, readdir, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { Readable } from 'node:stream'
import { request } from 'undici'
import { base64Part, textPart, writeMultipart } from '../../host/internet/multipart.ts'
import { openBooth } from '../booth.ts'
import { buildPage } from '../buildPage.ts'
import { measured, ROUNDS } from '../measured.ts'

const PHOTOS = 100
/** Bytes. */
const PHOTO = 1_000_000

export default measured(
  {
    '100 photos to Google Drive': 'Their bare uploads',
    'Their bare uploads': undefined,
  },
  async (note) => {
    const booth = await openBooth({ pageFolder: await buildPage('bench/drives') })
    const gallery = join(booth.data, 'files/gallery')
    await mkdir(gallery, { recursive: true })
    for (let session = 1; session <= PHOTOS; session++)
      await writeFile(join(gallery, `${session}-20260912-201500.000-photo-6x4.jpg`), randomBytes(PHOTO))
    await booth.page.waitForFunction(() => 'openFolder' in globalThis)

    for (let round = 0; round < ROUNDS; round++) {
      note('100 photos to Google Drive', await booth.page.evaluate((event) => uploadGallery(event), 300_000 + round))
      const { folder = '', token = '' } = await booth.page.evaluate((name) => openFolder(name), `bare ${round}`)
      const begun = performance.now()
      for (const name of await readdir(gallery)) {
        const metadata = JSON.stringify({ name, parents: [folder] })
        const { type, size, write } = writeMultipart('related', [
          textPart({ 'Content-Type': 'application/json' }, metadata),
          await base64Part({ 'Content-Type': 'application/octet-stream' }, join(gallery, name)),
        ])
        const answer = await request(`${booth.cloud.address}/google/upload/drive/v3/files?uploadType=multipart`, {
          method: 'POST',
          headers: { authorization: `Bearer ${token}`, 'content-type': type, 'content-length': String(size) },
          body: Readable.from(write()),
        })
        if (answer.statusCode !== 200) throw new Error(await answer.body.text())
        await answer.body.dump()
      }
      note('Their bare uploads', performance.now() - begun)
    }
    await booth.close()
  },
)
