// Small pictures inside a document, drawn as SVG and embedded as PNG or WebP, both with an alpha channel.
import { chromium } from 'playwright-core'

/**
 * @param drawings `{ id, width, height, art, format, quality }` each, where `art` is SVG and `format` "png" or "webp". Without
 * a `quality` below 1 nothing is lost.
 */
export async function embedded(drawings) {
  const executablePath = process.env.CHROMIUM || '/usr/bin/chromium'
  const browser = await chromium.launch({ executablePath, args: ['--no-sandbox'] })
  try {
    const page = await browser.newPage()
    const assets = []
    for (const { id, width, height, art, format, quality = 1 } of drawings) {
      const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${art}</svg>`
      assets.push({
        id,
        w: width,
        h: height,
        u: '',
        p: await page.evaluate(encode, { svg, width, height, format, quality }),
        e: 1,
      })
    }
    return assets
  } finally {
    await browser.close()
  }
}

/** Runs in the browser. */
async function encode({ svg, width, height, format, quality }) {
  const image = new Image()
  image.src = `data:image/svg+xml,${encodeURIComponent(svg)}`
  await image.decode()
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  canvas.getContext('2d').drawImage(image, 0, 0)
  return canvas.toDataURL(`image/${format}`, quality)
}
