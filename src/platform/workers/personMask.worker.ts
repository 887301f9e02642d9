// Tells people from their background. A classic worker without imports, since its library loads its parts as scripts.

type Library = {
  setOptions(options: { modelSelection: 0 | 1 }): void
  onResults(listener: (results: { segmentationMask: ImageBitmap }) => void): void
  send(input: { image: ImageBitmap }): Promise<void>
}
declare const SelfieSegmentation: new (options: { locateFile: (name: string) => string }) => Library
declare const importScripts: (address: string) => void

/** What the library's second model looks at. The first one finds fewer people, also in upright pictures. */
const seen = { resizeWidth: 256, resizeHeight: 144, resizeQuality: 'high' } as const
let library: Library

/** First come the addresses of the library's files, then pictures. Each is answered with its mask, or nothing. */
addEventListener('message', async ({ data }: MessageEvent<Record<string, string> | ImageBitmap>) => {
  if (data instanceof ImageBitmap) postMessage(await findPeople(data).catch(() => undefined))
  else openLibrary(data)
})

function openLibrary(files: Record<string, string>) {
  // It believes that it is in a page.
  const document = {
    createElement: (kind: string) => (kind === 'canvas' ? new OffscreenCanvas(1, 1) : createScript()),
    addEventListener() {},
    removeEventListener() {},
    body: { appendChild: (script: ReturnType<typeof createScript>) => script.load() },
  }
  Object.assign(self, { window: self, document })
  const locateFile = (name: string) => files[name] ?? name
  importScripts(locateFile('selfie_segmentation.js'))
  library = new SelfieSegmentation({ locateFile })
  library.setOptions({ modelSelection: 1 })
}

function createScript() {
  const listeners: Record<string, () => void> = {}
  let address = ''
  return {
    setAttribute(name: string, value: string) {
      if (name === 'src') address = value
    },
    addEventListener(event: string, listener: () => void) {
      listeners[event] = listener
    },
    load() {
      importScripts(address)
      listeners.load?.()
    },
  }
}

/** A picture as large as the other: people are white, all else is black. */
async function findPeople(picture: ImageBitmap) {
  const { width, height } = picture
  const image = await createImageBitmap(picture, seen)
  picture.close()
  // It answers after `send` has ended.
  const results = new Promise<ImageBitmap>((resolve) => {
    library.onResults(({ segmentationMask }) => resolve(segmentationMask))
  })
  await library.send({ image })
  const grey = whiten(await results)
  const pen = createPen(width, height)
  // Large, its few points would make stairs of every shoulder. Where the picture ends, nothing may blur.
  pen.filter = `blur(${Math.max(width / grey.width, height / grey.height)}px) contrast(3)`
  pen.drawImage(grey, 0, 0, width, height)
  pen.filter = 'none'
  pen.globalCompositeOperation = 'destination-over'
  pen.drawImage(grey, 0, 0, width, height)
  return pen.canvas.convertToBlob()
}

/** People come in red, and nothing where nobody is. */
function whiten(mask: ImageBitmap) {
  const { width, height } = mask
  const pen = createPen(width, height)
  pen.drawImage(mask, 0, 0)
  pen.globalCompositeOperation = 'source-in'
  pen.fillStyle = 'white'
  pen.fillRect(0, 0, width, height)
  pen.globalCompositeOperation = 'destination-over'
  pen.fillStyle = 'black'
  pen.fillRect(0, 0, width, height)
  return pen.canvas
}

function createPen(width: number, height: number) {
  const canvas = new OffscreenCanvas(width, height)
  const pen = canvas.getContext('2d', { willReadFrequently: true }) as OffscreenCanvasRenderingContext2D
  pen.imageSmoothingQuality = 'high'
  return pen
}
