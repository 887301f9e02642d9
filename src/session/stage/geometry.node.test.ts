/*
 * Checks the geometry of the camera stage with plain numbers, without a browser. Small templates
 * are built by helpers and placed in an upright and a lying area; the boxes that come back are
 * compared directly or turned into the bars of the mask. Those bars are listed as top, right,
 * bottom, left, and one is 0 where the photo reaches or passes the edge.
 */
import { expect, test } from 'vitest'
import type { KalvionSessionType } from '../../core/enums.ts'
import type { Box, Size } from '../../core/media/boxes.ts'
import type { TemplateLayout, TemplatePhotoSlot } from '../../core/records.ts'
import {
  getCameraContainerProperties,
  getCameraViewProperties,
  getOverlaySize,
  getSelfieSlot,
  getShadowSize,
} from './geometry.ts'

const template = (width: number, height: number, ...photos: TemplatePhotoSlot[]): TemplateLayout => {
  // Derived from the slots, so that count and list agree: the choice between a live frame and a
  // lone slot looks at both.
  const numberOfPhotos = photos.length
  return { width, height, photos, numberOfPhotos, positionQR: [], version: 4 }
}
const full = (width: number, height: number) =>
  template(width, height, { centerX: width / 2, centerY: height / 2, width, height })
const framed = template(1200, 1800, { centerX: 600, centerY: 800, width: 1000, height: 1400 })
/**
 * Has no slots, so the whole canvas stands in for the photo.
 */
const video = template(1072, 1920)
const phone = { width: 400, height: 800 }
const lying = { width: 800, height: 400 }

const rounded = (box: Box) => Object.fromEntries(Object.entries(box).map(([side, size]) => [side, Math.round(size)]))

type Case = { what: string; type?: KalvionSessionType; layout: TemplateLayout; area: Size; bars: number[] }
// For the framed photo on the upright area, 1200 template pixels become about 400 points, a scale
// of a third. The template is then 600 high with 100 free above and below, so the top bar is 100 +
// 100 / 3 = 133 and the bottom one 100 + 300 / 3 = 200.
test.each<Case>([
  { what: 'a full photo, upright', layout: full(1240, 1844), area: phone, bars: [103, 0, 103, 0] },
  {
    what: 'a full photo whose centre is 0',
    layout: template(1240, 1844, { centerX: 0, centerY: 0, width: 1240, height: 1844 }),
    area: phone,
    bars: [103, 0, 103, 0],
  },
  { what: 'a full photo, lying', layout: full(1844, 1240), area: lying, bars: [0, 103, 0, 103] },
  { what: 'a framed photo, upright', layout: framed, area: phone, bars: [133, 33, 200, 33] },
  { what: 'a framed photo, lying', layout: framed, area: lying, bars: [0, 257, 0, 257] },
  { what: 'a video', type: 'video', layout: video, area: phone, bars: [42, 0, 42, 0] },
])('the mask leaves $what open', ({ type = 'photo', layout, area, bars }) => {
  const found = getShadowSize(getCameraViewProperties(type, layout, 0, area).slot, area)
  // The frame reaches a pixel over each edge, and lies a few pixels off when it is zoomed.
  for (const [side, bar] of found.entries()) expect.soft(Math.abs(bar - (bars[side] ?? 0))).toBeLessThan(6)
})

const [upright, wide, square] = [full(600, 800), full(1500, 1000), full(600, 600)]

// The lying design on the upright area, traced: the 16:9 camera picture covers it at 1422 x 800,
// the AI's part is 1024 x 800, and the design's 3:2 leaves 1024 x 683. That is (800 - 683) / 2 =
// 59 above and below, and nothing at the sides, where it is wider than the area.
test.each([
  { design: 'an upright', layout: upright, area: phone, bars: [0, 0, 0, 0] },
  { design: 'an upright', layout: upright, area: lying, bars: [0, 231, 0, 231] },
  // The AI gets 1024 x 800 of it, of which the place loses a part above and below.
  { design: 'a lying', layout: wide, area: phone, bars: [59, 0, 59, 0] },
  { design: 'a lying', layout: wide, area: lying, bars: [8, 112, 8, 112] },
  { design: 'a square', layout: square, area: lying, bars: [0, 175, 0, 175] },
])('a selfie on $area.width x $area.height tells who has no place in $design design', ({ layout, area, bars }) => {
  expect(getShadowSize(getSelfieSlot(layout, area, 16 / 9), area).map(Math.round)).toEqual(bars)
})

test('the place follows the photos of a strip, and stays with the last one', () => {
  const slot = (photoId: number, height: number) => ({ photoId, centerX: 200, centerY: 200, width: 400, height })
  // Listed out of order on purpose: the second photo must find its slot by photoId, not by
  // position. With several photos no frame is drawn live, and a width of 400 fits the area at
  // scale 1, so the heights come back unchanged.
  const strip = template(400, 1200, slot(0, 400), slot(2, 100), slot(1, 200))
  const heights = [0, 1, 2, 3].map((taken) => getCameraViewProperties('photo', strip, taken, phone).slot.height)
  expect(heights).toEqual([400, 200, 100, 100])
})

// Each size holds width, height and top margin. On the lying area the photo's 1400 of 1800 pixels
// must fill the height, so the frame grows by 1800 / 1400 to 514.29. The photo sits 100 pixels
// above the middle, which at 800 / 1200 gives the margin of 66.67.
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

// In the second case the width counts instead: 300 / (9 / 16) = 533 high, and the 83 too many are
// split evenly, which moves the top from 100 to 58.
test.each([
  // A lying camera on an upright screen: the height of the photo counts, and its sides are cut.
  { shape: 16 / 9, slot: { width: 300, height: 450, top: 100, left: 50 }, box: [800, 450, 100, -200] },
  { shape: 9 / 16, slot: { width: 300, height: 450, top: 100, left: 50 }, box: [300, 533, 58, 50] },
])('a picture of shape $shape covers the photo', ({ shape, slot, box: [width, height, top, left] }) => {
  expect(rounded(getCameraContainerProperties(slot, shape))).toEqual({ width, height, top, left })
})
