/*
 * Pins down the exact JSON of two default layouts and the sizes that overlays get on an upright
 * and a lying screen.
 */
import { expect, test } from 'vitest'
import { fitOverlay } from './fitOverlay.ts'
import { defaultOverlayPhotoLandscape, defaultOverlayVideoSquare } from './layouts.ts'

// Strings are compared, not objects, so a changed order of fields fails as well.
test('layouts are written as the backend knows them', () => {
  expect(JSON.stringify(defaultOverlayVideoSquare())).toBe(
    '{"photos":[],"width":1072,"height":1072,"numberOfPhotos":0,"positionQR":[],"version":3}',
  )
  expect(JSON.stringify(defaultOverlayPhotoLandscape())).toBe(
    '{"photos":[{"photoId":0,"centerX":922,"centerY":620,"width":1844,"height":1240,"rotation":0,"type":"regular"}],' +
      '"width":1844,"stripWidth":922,"height":1240,"stripHeight":1240,"numberOfPhotos":1,"isStrip":false,' +
      '"customTemplate":true,"positionQR":[],"version":4}',
  )
})

const upright = { width: 800, height: 1280 }
const lying = { width: 1280, height: 800 }
// Upright, 1280 less 314 leaves a height of 966. A layout of 1072 by 1920 is steeper than that
// room, so its width is 966 x 1072 / 1920 = 539.35, and its height is 966 less the margin of 20,
// which is 946.
test.each([
  [upright, 1072, 1072, 780, 800],
  [upright, 1072, 1920, 539.35, 946],
  [lying, 1920, 1072, 1260, 714.67],
  [lying, 1072, 1920, 446.67, 780],
])('on a screen of $width points, an overlay of %i by %i is %d by %d large', (screen, width, height, ...size) => {
  const { frame, box } = fitOverlay(screen, { width, height })
  expect([box.width, box.height].map((length) => Number(length.toFixed(2)))).toEqual(size)
  expect(frame.height).toBe(screen === upright ? 966 : 800)
})
