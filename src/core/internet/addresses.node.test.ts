/*
 * Checks the links that are built from an event's preferences. Each test starts from the same
 * complete event, and then changes single preferences to reach another branch: the backend, a
 * missing id or token, the region. The functions read the preferences at each call, so a change
 * shows in the very next link.
 */
import { beforeEach, expect, test } from 'vitest'
import { NEW_API_KALVION_DEV, OLD_GALLERY_URL, PUBLIC_GALLERY_URL_DEV, PUBLIC_GALLERY_URL_PROD } from '../constants.ts'
import { defaultPreferences, setPreferences, updatePreferences } from '../preferences.ts'
import { getFilePathAWS, getFilePathForSharing, getGalleryUrl, getLegalUrl } from './addresses.ts'

const event = { eventID: 57, qzUserID: 9, userToken: 'tok', eventToken: 'e', galleryBucketID: 'bucket-1' }
beforeEach(() => setPreferences({ ...defaultPreferences, ...event, galleryBucketName: 'US' }))

test('the web gallery of an event', async () => {
  // The digest of "579"
  expect(await getGalleryUrl()).toBe(`${PUBLIC_GALLERY_URL_PROD}tok?uid=258be18e31c8188555c2ff05b4d542c3`)
  updatePreferences({ env: NEW_API_KALVION_DEV })
  expect(await getGalleryUrl()).toContain(PUBLIC_GALLERY_URL_DEV)
  updatePreferences({ eventID: null })
  expect(await getGalleryUrl()).toBeUndefined()
})

test('the link of a file', () => {
  expect(getFilePathForSharing('a b.jpg')).toBe(`${PUBLIC_GALLERY_URL_PROD}tok?next=57&file=a b.jpg`)
  // Without an event token the link takes the old gallery's root and the sharing token, and names
  // no event.
  updatePreferences({ eventToken: null, gallerySharingToken: 'old' })
  expect(getFilePathForSharing('a.jpg')).toBe(`${OLD_GALLERY_URL}old?file=a.jpg`)
})

test.each([
  ['eu', 'eu/buckets_eu'],
  ['US', 'us/buckets_us'],
  [null, 'us/buckets_us'],
])('a show reel in region %s', (galleryBucketName, folder) => {
  // The region is lowered for the path, and null counts as "us". Only a reel's name is encoded, so
  // "Party 1.mp4" gets %20 where "a b.jpg" kept its blank.
  updatePreferences({ galleryBucketName })
  const root = PUBLIC_GALLERY_URL_PROD.replace('/public', '')
  expect(getFilePathForSharing('Party 1.mp4', true)).toBe(`${root}${folder}/9/57/mirtelo/Party%201.mp4`)
})

test.each([
  ['a/b/PHOTO.JPG', '/us/bucket-1/a/b/PHOTO.JPG'],
  ['a/thumbs/b.jpg', undefined],
  ['a/b.json', undefined],
])('the object %s', (key, end) => {
  // For a refused key both sides are undefined. Any address would give true here and fail.
  expect(getFilePathAWS(key)?.endsWith(end ?? '')).toBe(end && true)
})

test('legal pages', () => {
  expect(getLegalUrl('TERMS', 'es-ES')).toMatch(/es\/terms$/)
  // Only the full locale "es-ES" picks Spanish; a bare "es" gets the English page.
  expect(getLegalUrl('PRIVACY', 'es')).toMatch(/en\/privacy$/)
})
