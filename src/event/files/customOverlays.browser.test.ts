import { expect, test } from 'vitest'
import { defaultPreferences, setPreferences } from '../../core/preferences.ts'
import { externalFiles, put } from '../../platform/files.ts'
import { getCustomPhotoOverlays, getCustomVideoOverlays } from './customOverlays.ts'

const folder = `${externalFiles}/overlays`

async function putPicture(path: string, width = 10, height = 10, type = 'image/png') {
  const canvas = new OffscreenCanvas(width, height)
  canvas.getContext('2d')
  await put(path, await canvas.convertToBlob({ type }))
}

test('previews are listed by their session type, with their shapes', async () => {
  setPreferences({ ...defaultPreferences, eventID: 1, eventToken: 'token' })
  for (const name of [
    '0_0_photo_ai_preview_a.png',
    '0_1_photo_overlay_my_photo_preview_.png',
    '0_2_photo_captions_a.png',
    '1_0_animatedvideogif_preview_a.png',
    '1_1_animatedgif_preview_a.png',
    '1_1_animatedgif_positioning_1.json',
    '77_video_preview_animatedgif.png',
  ])
    await putPicture(`${folder}/${name}`)
  await putPicture(`${folder}/2_0_photo_preview_a.png`, 20, 30)
  await putPicture(`${folder}/2_1_photo_preview_a.png`, 30, 20, 'image/jpeg')

  const modified = expect.any(Number)
  const file = (name: string, key: string, shape = 'square', size = '10x10') => ({
    path: `${folder}/${name}`,
    key,
    name: shape,
    size,
    modified,
  })
  expect(await getCustomPhotoOverlays()).toEqual([
    [
      file('2_0_photo_preview_a.png', 'photo_6', 'portrait', '20x30'),
      file('2_1_photo_preview_a.png', 'photo_7', 'landscape', '30x20'),
    ],
    [file('0_0_photo_ai_preview_a.png', 'photoAI_0')],
    [file('1_1_animatedgif_preview_a.png', 'gif_5')],
  ])
  expect(await getCustomVideoOverlays()).toEqual([
    [file('77_video_preview_animatedgif.png', 'video_8')],
    [],
    [],
    [file('1_0_animatedvideogif_preview_a.png', 'gif_3')],
  ])

  await put(`${folder}/3_0_photo_preview_broken.png`, new Blob(['no picture']))
  expect(await getCustomPhotoOverlays()).toEqual([])
})

test("an event of the older backend has its own template first, and without a folder there's nothing", async () => {
  const photoTemplateDesign = { ...defaultPreferences.photoTemplateDesign, overlays: ['logo.png'] }
  setPreferences({ ...defaultPreferences, eventID: 1, folderName: 'party', photoTemplateDesign })
  expect(await getCustomPhotoOverlays()).toEqual([])
  await putPicture(`${externalFiles}/event/party/logo.png`)
  await putPicture(`${folder}/0_0_photo_preview_a.png`)
  const [photos] = await getCustomPhotoOverlays()
  expect(photos?.map(({ path, key }) => [path, key])).toEqual([
    [`${externalFiles}/event/party/logo.png`, 'photo'],
    [`${folder}/0_0_photo_preview_a.png`, 'photo_0'],
  ])
})
