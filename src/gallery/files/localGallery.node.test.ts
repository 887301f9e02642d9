/*
 * Checks how the gallery folder is read and ordered, and which web addresses `writeToGallery`
 * turns down before it downloads anything.
 */
import { expect, test } from 'vitest'
import { setDate } from '../../core/clock.ts'
import { createFileName } from '../../core/media/mediaNames.ts'
import { externalFiles, list, remove, write } from '../../platform/files.ts'
import { readGallery, writeToGallery } from './localGallery.ts'
import { sortArray } from './records.ts'

const gallery = `${externalFiles}/gallery`

test('the gallery lists photos and films, the newest first', async () => {
  expect(await readGallery()).toEqual({ content: [] })
  const film = '7-20240131-235959.999-video.mp4'
  const photo = '3-20240201-090000.000-photo-4x6.jpg'
  for (const name of [film, photo, 'x.jpg.tmp', 'notes.txt', 'thumbnails/x.png']) await write(`${gallery}/${name}`, '')
  for (const name of [film, photo])
    await write(`${gallery}/thumbnails/${name.replace(/jpg|mp4/, 'png')}`, 'a small picture')
  await write(`${gallery}/${film}`, ' '.repeat(2621440))
  // The photo has a small picture in the folder too, but only an `.mp4` gets one in its record.
  const record = { size: '0,0', thumbnail: '' }
  expect((await readGallery()).content).toEqual([
    { ...record, name: photo, path: `file://${gallery}/${photo}` },
    {
      name: film,
      path: `file://${gallery}/${film}`,
      size: '2,5',
      thumbnail: `file://${gallery}/thumbnails/7-20240131-235959.999-video.png`,
    },
    { ...record, name: 'x.jpg.tmp', path: `file://${gallery}/x.jpg.tmp` },
  ])
})

test('what is made after the end of summer time is still the newest', () => {
  setDate(new Date(2024, 9, 27, 2, 59))
  const before = { name: createFileName(12, 'video') }
  setDate(new Date(2024, 9, 27, 2, 0))
  // `sortArray` goes by the time in a name, not by 12 and 13. So this name needs a later time than
  // the film's, though the clock reads 59 minutes less.
  const after = { name: createFileName(13, 'photo') }
  setDate()
  expect(sortArray([before, after])).toEqual([after, before])
})

// In turn: no web address, no slash after the host, no film or photo, a backslash in the name, and
// a name that ends at `?` as "b".
test.each(['file:///kalvion/files/a.jpg', 'http://a.jpg', 'http://a/..', 'http://a/b\\c.jpg', 'http://a/b?/c.jpg'])(
  '%s names no file for the gallery',
  async (address) => {
    await remove(gallery)
    expect(await writeToGallery(address)).toEqual({ result: false })
    expect(await list(gallery)).toBe(undefined)
  },
)
