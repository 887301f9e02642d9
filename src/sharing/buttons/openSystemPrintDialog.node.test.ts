import { beforeEach, expect, test, vi } from 'vitest'
import { pass, setSpeed } from '../../core/clock.ts'
import { printImage } from '../../devices/printing/systemPrint.ts'
import { externalFiles, write } from '../../platform/files.ts'
import { getBanner, hideBanner } from '../../shell/banner.ts'
import { updateStats } from '../../statistics/statistics.ts'
import type { SharingPageParams } from '../sharedResult.ts'
import { openSystemPrintDialog } from './openSystemPrintDialog.ts'

vi.mock('../../statistics/statistics.ts', () => ({ updateStats: vi.fn() }))
vi.mock('../../devices/printing/systemPrint.ts', () => ({ printImage: vi.fn() }))

const gallery = `${externalFiles}/gallery`
const [photo, strip, film, still, mosaic] = ['a-5x35.jpg', 'b-4x6split.jpg', 'c.mp4', 'c-4x6.jpg', 'd-mosaic.jpg'].map(
  (name) => `${gallery}/${name}`,
) as [string, string, string, string, string]

beforeEach(() => {
  setSpeed(0)
  vi.clearAllMocks()
  vi.mocked(printImage).mockResolvedValue({ ok: true })
})

test.each<[string, SharingPageParams, string, object]>([
  ['a photo', { mediaPath: photo }, photo, { id: '5x35', width: 5000, height: 3500 }],
  [
    'a strip whose mosaic is on show',
    { mediaPath: strip, mosaicPath: mosaic, useMosaicPath: true },
    strip.replace('gallery', 'print-strips'),
    { id: '4x6split', width: 4000, height: 6000 },
  ],
  [
    'a photo whose mosaic is on show',
    { mediaPath: photo, mosaicPath: mosaic, useMosaicPath: true },
    mosaic,
    { id: '5x35', width: 5000, height: 3500 },
  ],
  [
    'a burst whose film is on show',
    { mediaPath: film, printableGifPath: still },
    still,
    { id: '4x6', width: 4000, height: 6000 },
  ],
])('%s is printed once, however often guests tap', async (_, result, path, media) => {
  await write(strip.replace('gallery', 'print-strips'), 'a sheet')
  await Promise.all([openSystemPrintDialog(result), openSystemPrintDialog(result)])
  expect(vi.mocked(printImage).mock.calls).toEqual([[path, media]])
  expect(vi.mocked(updateStats).mock.calls).toEqual([[path, 'printed']])
  await pass(1000)
})

test('a print that fails is told and not counted', async () => {
  vi.mocked(printImage).mockResolvedValue({ ok: false, reason: 'no paper' })
  hideBanner()
  await openSystemPrintDialog({ mediaPath: photo })
  expect(getBanner()).toMatchObject({ message: 'ERROR_GENERIC', kind: 'error', visible: true })
  expect(updateStats).not.toHaveBeenCalled()
})
