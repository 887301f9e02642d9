type Order = { picture: ImageBitmap; options: ImageEncodeOptions; answer: MessagePort }

addEventListener('message', async ({ data: { picture, options, answer } }: MessageEvent<Order>) => {
  const canvas = new OffscreenCanvas(picture.width, picture.height)
  canvas.getContext('bitmaprenderer')?.transferFromImageBitmap(picture)
  // It may be too large.
  answer.postMessage(await canvas.convertToBlob(options).catch(() => undefined))
})
