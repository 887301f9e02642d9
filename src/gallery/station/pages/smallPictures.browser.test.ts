/*
 * Starts the station on real files, has its pages written twice, and checks that the folder of
 * small pictures follows what the gallery holds.
 */
import { expect, test } from 'vitest'
import { defaultPreferences, setPreferences } from '../../../core/preferences.ts'
import { copyAsset, externalFiles, list, read, remove } from '../../../platform/files.ts'
import { loadPicture } from '../../../platform/pictures.ts'
import { HttpServer } from '../HttpServer.ts'

test('phones load small pictures first, whose shapes the page knows, as long as it shows them', async () => {
  setPreferences({ ...defaultPreferences, eventID: 7, activateDrovana: true })
  // Both files are copies of one still picture; the .mp4 is one by name only.
  await copyAsset('art/guests/couple.png', `${externalFiles}/gallery/1-20260912-181000.000-video.mp4`)
  await copyAsset('art/guests/couple.png', `${externalFiles}/gallery/thumbnails/1-20260912-181000.000-video.png`)
  await HttpServer.startServer()
  await HttpServer.generateHTML()
  const files = async () => (await list(`${externalFiles}/drovana/small`))?.map(({ name }) => name)
  const [small = ''] = (await files()) ?? []
  // The small picture's name is the media file's full name plus its measured size.
  expect(small).toBe('1-20260912-181000.000-video.mp4-1920x1080.jpg')
  expect(await loadPicture(`${externalFiles}/drovana/small/${small}`)).toMatchObject({ width: 1920, height: 1080 })
  expect(await read(`${externalFiles}/drovana/index.html`)).toContain('["1920x1080"]')

  // The thumbnail stays in the gallery, so it is the missing media file alone that makes the small
  // picture go.
  await remove(`${externalFiles}/gallery/1-20260912-181000.000-video.mp4`)
  await HttpServer.generateHTML()
  expect(await files()).toEqual([])
  await HttpServer.leave()
})
