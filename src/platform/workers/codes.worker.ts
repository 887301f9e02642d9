// Finds codes beside the page's own work. Chromium's detector is missing on Linux; this one brings its own program.
import { BarcodeDetector, prepareZXingModule } from 'barcode-detector/ponyfill'
// Without it, the detector would fetch it from the internet.
import program from 'zxing-wasm/reader/zxing_reader.wasm?url'
import type { Barcode } from './codes.ts'

prepareZXingModule({ overrides: { locateFile: () => program }, fireImmediately: true })
const detector = new BarcodeDetector({ formats: ['qr_code', 'ean_13'] })

addEventListener('message', async ({ data: picture }: MessageEvent<ImageBitmap>) => {
  const found = await search(picture).catch(() => [])
  const codes: Barcode[] = found.map(({ format, rawValue }) => ({
    type: format === 'qr_code' ? 'qr' : 'ean-13',
    value: rawValue,
  }))
  postMessage(codes)
})

/** On white, since a code that was saved without its background would be black on black. */
async function search(picture: ImageBitmap) {
  const { width, height } = picture
  const canvas = new OffscreenCanvas(width, height)
  const pen = canvas.getContext('2d', { alpha: false, willReadFrequently: true }) as OffscreenCanvasRenderingContext2D
  pen.fillStyle = 'white'
  pen.fillRect(0, 0, width, height)
  pen.drawImage(picture, 0, 0)
  picture.close()
  return detector.detect(canvas)
}
