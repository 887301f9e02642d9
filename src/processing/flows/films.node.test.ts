/*
 * Makes whole films with makeResult and looks at the files that remain in the booth's folders: for
 * a guest's recording, for an operator's trial, and for several clips in one film. The tests share
 * these folders and compare complete lists, so each of the first two removes what it has made.
 */
import { expect, test } from 'vitest'
import { getVideoDuration } from '../../core/media/ffmpeg.ts'
import { externalFiles, isSame, list, remove } from '../../platform/files.ts'
import { makeClip } from '../../test/films.ts'
import { fileName, makeResult } from '../../test/makeResult.ts'
import { getMediaPath } from '../photo/outputFiles.ts'

/** What lies in the booth's folders, beginning with the first one that has something. */
async function readFolders() {
  const folders = ['gallery', 'gallery/thumbnails', 'originals', 'preview'].map(async (folder) => {
    // A folder that isn't there counts as empty. Entries without a dot in their path are dropped,
    // such as the folder thumbnails within gallery, which is read by itself.
    const files = ((await list(`${externalFiles}/${folder}`)) ?? []).filter(({ path }) => path.includes('.'))
    return files.map(({ name }) => `${folder}/${name}`)
  })
  return (await Promise.all(folders)).flat().sort()
}

test('a film lies in the gallery with its thumbnail, and the recording stays as it was', async () => {
  const path = await makeClip('clip.mp4')
  expect(await makeResult({ originalVideo: { path } })).toBe(true)
  const name = fileName.replace('.mp4', '')
  expect(await readFolders()).toEqual([
    `gallery/${name}.mp4`,
    `gallery/thumbnails/${name}.png`,
    `originals/original_${name}.mp4`,
  ])
  expect(await isSame(path, `${externalFiles}/originals/original_${fileName}`)).toBe(true)
  // The next test expects files in preview and nowhere else.
  for (const folder of ['gallery', 'originals']) await remove(`${externalFiles}/${folder}`)
})

test('what an operator tries out is no result, and can be tried again with other effects', async () => {
  const path = await makeClip('clip.mp4')
  expect(await makeResult({ originalVideo: { path }, recordFromSettings: true })).toBe(true)
  // The clip and its template are both named after the session type, here video. Neither a
  // thumbnail nor an original is expected from a trial.
  expect(await readFolders()).toEqual(['preview/preview.mp4', 'preview/video.json', 'preview/video.mp4'])
  const kept = { path: `${externalFiles}/preview/video.mp4` }
  // This run reads the kept clip itself. With previewEffect keepRecording copies nothing, so the
  // clip must be the same afterwards.
  expect(await makeResult({ originalVideo: kept, previewEffect: true })).toBe(true)
  expect(await isSame(path, kept.path)).toBe(true)
  await remove(`${externalFiles}/preview`)
})

test('several clips become one film, each at its speed', async () => {
  // One clip has sound and the other none, so that joining has to cope with both.
  const [path, silent] = [await makeClip('clip.mp4'), await makeClip('silent.mp4', { isHeard: false })]
  const clips = [
    { path, adjustments: [{ type: 'reverse' } as const] },
    { path: silent, adjustments: [{ type: 'speed', value: 0.5 } as const] },
  ]
  expect(await makeResult({ clips })).toBe(true)
  // Clips of 2 seconds give 2 + 2 / 0.5 = 6, as reversing keeps the length. A precision of 0 lets
  // the film be off by less than half a second.
  expect(Number(await getVideoDuration(getMediaPath(fileName)))).toBeCloseTo(6, 0)
})
