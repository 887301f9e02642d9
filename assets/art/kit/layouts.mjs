// Layout files: where the photos lie on a canvas.
const slot = ({ x, y, w, h, type = 'regular' }, photoId) => ({
  photoId,
  centerX: x + w / 2,
  centerY: y + h / 2,
  width: w,
  height: h,
  rotation: 0,
  type,
})
/** Photo canvas. `photos`: how many pictures are taken; with more slots than photos the strip is repeated. */
export const photo = ({ W = 1240, H = 1844, slots, photos = slots.length, strip = false }) => ({
  photos: slots.map(slot),
  width: W,
  stripWidth: W / 2,
  height: H,
  stripHeight: H,
  numberOfPhotos: photos,
  isStrip: strip,
  customTemplate: false,
  positionQR: [],
  version: 4,
})
/** Moving pictures fill the canvas. A GIF has one slot, which every frame fills in turn. */
export const moving = ({ W = 1072, H = 1920, slots = [] } = {}) => ({
  photos: slots.map(slot),
  width: W,
  height: H,
  numberOfPhotos: 0,
  positionQR: [],
  version: 3,
})

const col = (x, w, h, gap, n, y = 70) => Array.from({ length: n }, (_, i) => ({ x, y: y + i * (h + gap), w, h }))
const row = (y, w, h, gap, n, x = 70) => Array.from({ length: n }, (_, i) => ({ x: x + i * (w + gap), y, w, h }))
const full = { x: 0, y: 0, w: 1072, h: 1920 }
export const builtIn = {
  PhotoTemplate_1: photo({ slots: [{ x: 70, y: 70, w: 1100, h: 1704 }] }), // one photo, even margin
  PhotoTemplate_2: photo({ slots: [{ x: 70, y: 70, w: 1100, h: 1420 }] }), // one photo, room to write below
  PhotoTemplate_3: photo({ slots: [{ x: 70, y: 450, w: 1100, h: 825 }] }), // one wide photo, mounted
  PhotoTemplate_4: photo({ slots: col(70, 1100, 832, 40, 2) }), // two, one above the other
  PhotoTemplate_5: photo({ slots: [{ x: 70, y: 70, w: 1100, h: 1100 }, ...row(1210, 530, 564, 40, 2)] }), // a large one and two small
  PhotoTemplate_6: photo({ slots: col(214, 812, 542, 39, 3) }), // three in a column
  PhotoTemplate_7: photo({ slots: [...row(70, 530, 832, 40, 2), ...row(942, 530, 832, 40, 2)] }), // four
  PhotoTemplate_8: photo({ slots: [{ x: 70, y: 70, w: 1100, h: 1280 }, ...row(1390, 340, 384, 40, 3)] }), // a large one and three small
  PhotoTemplate_9: photo({
    slots: [...col(40, 540, 423, 24, 4, 40), ...col(660, 540, 423, 24, 4, 40)],
    photos: 4,
    strip: true,
  }), // strip, twice on the sheet
  PhotoTemplate_10: photo({ slots: [{ x: 70, y: 70, w: 1100, h: 1650, type: 'AI' }] }), // one AI picture
  VideoTemplate_1: moving(),
  SlomoTemplate_1: moving(),
  BoomerangTemplate_1: moving(),
  BurstVideoTemplate_1: moving({ slots: [full] }),
}
