import { afterEach, expect, test } from 'vitest'
import { setDate } from '../clock.ts'
import { KalvionSessionType } from '../enums.ts'
import { createFileName, getPaperSizeFromName, getTypeFromPath } from './mediaNames.ts'

afterEach(() => setDate())

const strip = { width: 1844, height: 1240, isStrip: true, numberOfPhotos: 4, photos: [] }

test.each([
  { type: 'photo', name: /-photo-4x6\.jpg$/, paper: '4x6' },
  { type: 'photo_ai', name: /-photo_ai-4x6\.jpg$/, paper: '4x6' },
  { type: 'video', name: /-video\.mp4$/, paper: '6x4' },
  { type: 'mosaic', name: /-mosaic\.jpg$/, paper: '6x4' },
  { type: 'animatedgif', layout: strip, name: /-gif_still-6x4split\.jpg$/, paper: '6x4split' },
  { type: 'animatedvideogif', name: /-gif_animated\.mp4$/, paper: '6x4' },
] as const)('a $type can be read back from its name', ({ type, name, paper, ...rest }) => {
  setDate(new Date(2024, 2, 5, 9, 7, 3, 45))
  const made = createFileName(12, type, 'layout' in rest ? rest.layout : undefined)
  expect(made).toMatch(/^12-20240305-090703\.0\d\d-/)
  expect(made).toMatch(name)
  expect(getTypeFromPath(`/files/gallery/copy_${made}`)).toBe(type)
  expect(getPaperSizeFromName(made)).toBe(paper)
})

test('other names count as videos', () => {
  expect(getTypeFromPath('Show-Reel.mp4')).toBe(KalvionSessionType.video)
  expect(getTypeFromPath('1-2-3-constructor.mp4')).toBe(KalvionSessionType.video)
})
