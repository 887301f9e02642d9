/*
 * Pins the screen geometry to numbers worked out by hand for a few templates on an upright and a
 * lying screen. The templates are chosen for the branches they reach: a photo that fills
 * everything, one with a border, one too small to count as large, and a video without slots. Most
 * results are fractions, so they are compared to a few decimals or rounded.
 */
import { expect, test } from 'vitest'
import type { TemplateLayout, TemplatePhotoSlot } from '../core/records.ts'
import {
  coverPlace,
  getCameraContainerProperties,
  getCameraViewProperties,
  getOverlaySize,
  getPhotoPlace,
  getShadowSize,
} from './geometry.ts'

/**
 * The count is taken from the slots, because a template counts as having a single large photo only
 * when both say one.
 */
const template = (width: number, height: number, ...photos: TemplatePhotoSlot[]): TemplateLayout => {
  const numberOfPhotos = photos.length
  return { width, height, photos, numberOfPhotos, positionQR: [], version: 4 }
}
const full = (width: number, height: number) =>
  template(width, height, { centerX: width / 2, centerY: height / 2, width, height })
/**
 * Lies off the middle: 100 is free above the photo and 300 below, which makes the vertical shifts
 * visible.
 */
const framed = template(1200, 1800, { centerX: 600, centerY: 800, width: 1000, height: 1400 })
/**
 * Both sides are 0.65 of the template, just under the 0.7 that makes a slot large.
 */
const small = template(1200, 1800, { centerX: 600, centerY: 900, width: 780, height: 1170 })
const video = template(1072, 1920)
const phone = { width: 400, height: 800 }
const lying = { width: 800, height: 400 }

test('the camera picture shrinks to a single large photo, in photo sessions only', () => {
  // 800 × 1000 / 1200 is 666.67, rounded up to 667, plus 1. For the top, 800 / 1800 of the
  // stretched height 1080 is 480, which is 60 above its middle.
  const box = { height: 668, width: 335, scale: 1000 / 1200, top: -60, left: 0 }
  expect(getCameraContainerProperties('photo', framed, true, 800, 400)).toEqual(box)
  const screen = { height: 801, width: 401, scale: 1, top: 0, left: 0 }
  expect(getCameraContainerProperties('video', framed, true, 800, 400)).toEqual(screen)
  expect(getCameraContainerProperties('photo', small, true, 800, 400)).toEqual(screen)
})

test('the first slot has its place in an area', () => {
  // The scale is 400 / 1200, so the template is 600 high and the slot 466.67. Centred it would
  // start at 66.67, but it starts at 33.33, hence an adjustment of 33.33.
  const view = getCameraViewProperties(framed, true, 800, 400)
  expect(view?.canvasScaled).toBe(600)
  expect(view?.height).toBeCloseTo(466.67, 2)
  expect(view?.width).toBeCloseTo(333.33, 2)
  expect(view?.topAdjustment).toBeCloseTo(33.33, 2)
  expect(view?.leftAdjustment).toBeCloseTo(0)
})

// For the upright framed photo, 800 - 466.67 leaves 166.67 on each end, and the adjustment of
// 33.33 moves that to 133.33 and 200. On the tablet the area is limited to a width of 562.5, and
// the side bars would be negative without their floor of 0.
test.each([
  { what: 'a full photo, upright', layout: full(1240, 1844), area: phone, bars: [102.58, 102.58, 0, 0] },
  { what: 'a full photo, lying', layout: full(1844, 1240), area: lying, bars: [0, 0, 102.58, 102.58] },
  { what: 'a framed photo, upright', layout: framed, area: phone, bars: [133.33, 200, 0, 0] },
  { what: 'a framed photo, lying', layout: framed, area: lying, bars: [0, 0, 257.14, 257.14] },
  { what: 'a video', layout: video, area: phone, bars: [41.79, 41.79, 0, 0] },
  {
    what: 'a tall video on a tablet',
    layout: template(1072, 1440),
    area: { width: 800, height: 1000 },
    bars: [0, 0, 0, 0],
  },
])('the mask leaves $what open', ({ layout, area, bars: [top, bottom, left, right] }) => {
  const bars = getShadowSize('photo', layout, 0, area)
  for (const [side, size] of Object.entries({ top, bottom, left, right })) {
    expect.soft(bars[side as keyof typeof bars], side).toBeCloseTo(size as number, 1)
  }
})

test('the mask follows the photos of a strip, and stays with the last one', () => {
  // The slots are listed as 0, 2, 1, so the second photo must be found by its `photoId` and not by
  // its position.
  const slot = (photoId: number, height: number) => ({ photoId, centerX: 200, centerY: 200, width: 400, height })
  const strip = template(400, 1200, slot(0, 400), slot(2, 100), slot(1, 200))
  const tops = [0, 1, 2, 3].map((taken) => getShadowSize('photo', strip, taken, phone).top)
  expect(tops).toEqual([200, 300, 350, 350])
})

// The tablet's frame is 562.5 wide, the 16:9 limit of its height, plus 2. On the lying screen 1800
// / 1400 enlarges 800 to 1028.57, and the slot's 100 above the middle gives a margin of 66.67.
test.each([
  { layout: video, type: 'video', area: phone, size: [402, 718.42, 0] },
  { layout: video, type: 'video', area: { width: 800, height: 1000 }, size: [564.5, 1009.46, 0] },
  { layout: framed, type: 'photo', area: lying, size: [1028.57, 514.29, 66.67] },
] as const)('a frame on $area.width x $area.height', ({ layout, type, area, size }) => {
  const { width, height, marginTop } = getOverlaySize(type, layout, area)
  expect.soft(width).toBeCloseTo(size[0], 1)
  expect.soft(height).toBeCloseTo(size[1], 1)
  expect.soft(marginTop).toBeCloseTo(size[2], 1)
})

test.each([
  // A lying camera on an upright screen: the photo's height counts, and the sides are cut as in the finished photo.
  { shape: 16 / 9, layout: framed, area: phone, box: { width: 832, height: 468, top: 132, left: -216 } },
  { shape: 9 / 16, layout: framed, area: phone, box: { width: 334, height: 595, top: 69, left: 33 } },
  { shape: 16 / 9, layout: full(1844, 1240), area: lying, box: { width: 711, height: 400, top: 0, left: 44 } },
])('a picture of shape $shape covers the photo', ({ shape, layout, area, box }) => {
  // In the first row the place is about 334 by 468. Its height asks for a width of 832, more than
  // the place has, so 216 pixels hang over the left edge of the screen.
  const found = coverPlace(getPhotoPlace('photo', layout, 0, area).slot, shape)
  expect(Object.fromEntries(Object.entries(found).map(([side, size]) => [side, Math.round(size)]))).toEqual(box)
})
