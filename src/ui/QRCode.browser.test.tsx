/*
 * Draws a QR code on the page, takes a screenshot of it and gives that to the app's own reader,
 * once for each theme.
 */
import { afterEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { externalCache, put } from '../platform/files.ts'
import { readCodesInFile } from '../platform/workers/codes.ts'
import { applyTheme } from './look/theme.ts'
import { QRCode } from './QRCode.tsx'

// Puts the light theme back, even when a test failed.
afterEach(() => applyTheme('light'))

test.each(['light', 'dark'])('a code is read from a %s screen, dark on light', async (theme) => {
  applyTheme(theme)
  const text = `https://example.com/gallery?file=${theme}.jpg`
  await render(<QRCode text={text} />)
  const base64 = await page.screenshot({ save: false, element: page.getByRole('img') })
  const picture = await (await fetch(`data:image/png;base64,${base64}`)).blob()
  // The reader takes a path, so the picture goes into the cache first.
  await put(`${externalCache}/code.png`, picture)
  expect(await readCodesInFile(`${externalCache}/code.png`)).toEqual([{ type: 'qr', value: text }])

  const bitmap = await createImageBitmap(picture)
  const pen = new OffscreenCanvas(bitmap.width, bitmap.height).getContext('2d') as OffscreenCanvasRenderingContext2D
  // Of the pixel's four channels the smallest counts, so a single dark one fails.
  pen.drawImage(bitmap, 0, 0)
  // The margin's corner is light; a reader that knows only such codes finds the same.
  expect(Math.min(...pen.getImageData(3, 3, 1, 1).data)).toBeGreaterThan(200)
})
