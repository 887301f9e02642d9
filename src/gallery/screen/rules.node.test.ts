/*
 * Checks the gallery's plain functions without drawing anything: the rows and tile sizes, the
 * upload counts, the television's list, the manage menu and the access check. Each test passes in
 * its preferences or records as plain values, so none depends on another or on stored state.
 */
import { expect, test } from 'vitest'
import { SharingAction, Sort } from '../../core/enums.ts'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import { newRequest } from '../../queue/records.ts'
import { type GalleryAccessTarget, getAccessCheck } from './access.ts'
import { addToCarousel, removeFromCarousel } from './carousel.ts'
import { getManageOptions } from './manageOptions.ts'
import { countUploads } from './pending/uploadCounts.ts'
import { type GalleryItem, getColumns, getTileSize, listRows } from './tiles/rows.ts'

const itemOf = (name: string): GalleryItem => ({ name, path: name, key: name, size: '1,0', thumbnail: '' })
/**
 * One time for all names, so that only the number in front and the kind of session tell them
 * apart.
 */
const time = '20260912-201500.000'

test('the gallery is one list, or a list of groups with a title each', () => {
  const names = [
    `9-${time}-photo-4x6.jpg`,
    `8-${time}-gif_animated-6x4.jpg`,
    `7-${time}-gif_animated.mp4`,
    `6-${time}-photo-4x6.jpg`,
    `5-${time}-photo_ai-4x6.jpg`,
    `4-${time}-photo-4x6.jpg`,
    'a name of its own.mp4',
  ]
  // Reduces each row to something short: a title becomes its kind and count, a row of tiles the
  // numbers that its names begin with. A name without a number parses to NaN and is shown as 0.
  const list = (order: Sort, closedGroups: Parameters<typeof listRows>[1]['closedGroups'] = []) =>
    listRows(names.map(itemOf), { order, columns: 2, closedGroups }).map((row) =>
      'group' in row
        ? `${row.group.sessionType} ${row.group.items.length}`
        : 'items' in row && row.items.map(({ name }) => Number.parseInt(name, 10) || 0),
    )
  // Seven names in two columns make four rows in the order given, and the last row holds only one.
  expect(list(Sort.RECENT)).toEqual([[9, 8], [7, 6], [5, 4], [0]])
  // Groups come in the order of the enum, not of the files, so photo_ai leads although 5 comes
  // late. 8 names its paper and counts as animatedgif, while 7 has the same word without paper and
  // is animatedvideogif. The closed group keeps its title and count but has no tiles.
  expect(list(Sort.GROUP, ['animatedgif'])).toEqual([
    ...['photo_ai 1', [5]],
    ...['photo 3', [9, 6], [4]],
    ...['animatedvideogif 1', [7]],
    'animatedgif 1',
    ...['video 1', [0]],
  ])
})

test('tiles share the width, and two rows the height of a screen that lies', () => {
  const columns = (['small', 'medium', 'large', 'extralarge', 'default'] as const).map(getColumns)
  // 'default' has no entry of its own and falls back to 3.
  expect(columns).toEqual([4, 3, 2, 1, 3])
  // Upright, the width is 800 / 2 - 16 = 384 and the height 1200 / 2 / 2 = 300. Lying, the height
  // no longer depends on the columns: 800 / 2 = 400.
  expect(getTileSize({ width: 800, height: 1200 }, 2)).toEqual({ width: 384, height: 300 })
  expect(getTileSize({ width: 1200, height: 800 }, 2)).toEqual({ width: 584, height: 400 })
})

test('a file counts under everything that became of its uploads', () => {
  const upload = newRequest({ action: SharingAction.aws })
  const mail = { ...newRequest({ action: SharingAction.email }), uploaded: true, error: 'refused' }
  // The first file has only a mail and counts nowhere, though that mail is both sent and failed.
  // The second is pending, the third successful, and the fourth both pending and failed, which
  // makes 1, 2 and 1.
  const queue = [[mail], [upload, mail], [{ ...upload, uploaded: true }], [{ ...upload, error: 500 }]]
  const items = queue.map((sharing, insertTime) => ({ path: `${insertTime}`, insertTime, sharing }))
  expect(countUploads(items)).toEqual({ successUpload: 1, pendingUpload: 2, failedUpload: 1 })
  expect(countUploads()).toEqual({ successUpload: 0, pendingUpload: 0, failedUpload: 0 })
})

test('a television that shows the gallery has each file once, in whatever form its path is written', () => {
  const files = [{ path: '/kalvion/files/gallery/1.jpg', uploaded: false }]
  const now = { ...defaultPreferences, externalScreen: true, exScreenCarouselFiles: files }
  const records = ['file:///kalvion/files/gallery/2.jpg', 'file:///kalvion/files/gallery/1.jpg'].map(itemOf)
  const slideshow = { ...now, tvFunctionsSlideshow: true, showSlideshowTvPhotoCarousel: true }
  const both = [...files, { path: 'file:///kalvion/files/gallery/2.jpg', uploaded: true }]
  expect(addToCarousel(now, records)).toEqual({})
  expect(addToCarousel({ ...slideshow, externalScreen: false }, records)).toEqual({})
  expect(addToCarousel(slideshow, records)).toEqual({ exScreenCarouselFiles: both })
  // With nothing missing the answer is an empty change, not an equal list, so there is nothing to
  // write.
  expect(addToCarousel({ ...slideshow, exScreenCarouselFiles: both }, records)).toEqual({})
  expect(removeFromCarousel(slideshow, new Set(['1.jpg']))).toEqual({ exScreenCarouselFiles: [] })
})

test('the menu offers what the gallery can do just now', () => {
  const offers = (...now: Parameters<typeof getManageOptions>) => getManageOptions(...now).map(({ title }) => title)
  const adjust = 'GALLERY_ADJUST_VIEW_TITLE'
  expect(offers(undefined, false)).toEqual(['GALLERY_REMOVE', 'GALLERY_ENABLE_DOWNLOAD_CLOUD', adjust])
  expect(offers('online', false)).toEqual(['GALLERY_DISABLE_DOWNLOAD_CLOUD', adjust])
  expect(offers(undefined, true)).toEqual(['GALLERY_LOCAL_SYNC', adjust])
  expect(offers('local', true)).toEqual(['GALLERY_LOCAL_SYNC_DISABLE', adjust])
})

// Each row gives the target, what differs from the base preferences, and the expected answer. The
// passcode goes before the event code, which is asked for only when no password is required or the
// passcode is null. Lifting the restriction opens the two lists, and sync only for a station.
test.each<[GalleryAccessTarget, Partial<Preferences>, string]>([
  ['manageOptions', {}, 'passcode'],
  ['manageOptions', { qrRequired: true }, 'passcode'],
  ['manageOptions', { passwordRequired: false, qrRequired: true }, 'eventCode'],
  ['manageOptions', { passwordRequired: false }, 'nothing'],
  ['pendingOverview', { restrictManageGallery: false }, 'nothing'],
  ['sync', { restrictManageGallery: false, drovanaStationMode: true }, 'nothing'],
  ['sync', { restrictManageGallery: false }, 'passcode'],
  ['uploads', { restrictManageGallery: false }, 'passcode'],
  ['remove', { restrictManageGallery: false, passcode: null, qrRequired: true }, 'eventCode'],
])('who wants %s with %o is asked for: %s', (target, change, asked) => {
  // The strictest base, with the restriction on and a passcode set, so that a row has to name
  // whatever it loosens.
  const now = { ...defaultPreferences, restrictManageGallery: true, passwordRequired: true, passcode: '01234' }
  expect(getAccessCheck({ ...now, ...change }, target)).toBe(asked)
})
