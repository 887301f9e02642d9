import { setFlagsFromString } from 'node:v8'
import { runInNewContext } from 'node:vm'
import { expect, test } from 'vitest'
import { readSettings } from '../../host/settings.ts'
import { PUBLIC_GALLERY_URL_PROD } from '../../src/core/constants.ts'
import { controlCloud } from '../client.ts'
import { listGalleries } from './galleries.ts'
import { openPictures } from './pictures.ts'

test('nobody waits for a silent storage without end, also when memory is cleaned up meanwhile', async () => {
  const CLOUD = new URL(PUBLIC_GALLERY_URL_PROD).origin
  await controlCloud(CLOUD).fail('storage', { silent: true })
  setFlagsFromString('--expose-gc')
  const timer = setInterval(runInNewContext('gc'), 100)
  const settings = readSettings({ ...process.env, CLOUD })
  const [gallery] = listGalleries(settings)
  const pictures = openPictures(settings)
  const answers = gallery && (await Promise.all([pictures.list(gallery), pictures.find(gallery, '1.jpg')]))
  clearInterval(timer)
  expect(answers).toEqual([undefined, 'silent'])
})
