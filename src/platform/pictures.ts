import { fileAddress } from './files.ts'
import { ask } from './host.ts'
import { HostGone } from './rpc.ts'

type Picture = Promise<ImageBitmap | undefined>

/** Pictures that are at hand before anybody asks for them, by their addresses. */
const prepared = new Map<string, Picture>()

/** A picture to draw on a canvas, from a path or a web address. Undefined when there is none. Close it after use. */
export async function loadPicture(path: string): Picture {
  const address = fileAddress(path)
  const picture = prepared.get(address)
  prepared.delete(address)
  return (await picture) ?? load(address)
}

/**
 * Loads what guests will soon wait for, or takes what is there already. Whoever loads it next has it at once, in the size
 * of the options: what is huge would fill the memory while it waits.
 */
export function preparePicture(path: string, content?: Blob, options?: ImageBitmapOptions) {
  const address = fileAddress(path)
  if (!prepared.has(address)) prepared.set(address, content ? decode(content, options) : load(address, options))
}

/** Nobody will ask for them any more. */
export async function closePrepared() {
  const left = [...prepared.values()]
  prepared.clear()
  for (const picture of left) (await picture)?.close()
}

const decode = (content: Blob, options?: ImageBitmapOptions): Picture =>
  createImageBitmap(content, options).catch(() => undefined)

const load = async (address: string, options?: ImageBitmapOptions): Picture => {
  const content = await fetchContent(address)
  return content && decode(content, options)
}

const fetchContent = (address: string, headers?: Record<string, string>) =>
  ask<Blob | undefined>(
    async () => {
      const answer = await fetch(address, { headers }).catch(() => {
        throw new HostGone()
      })
      return answer.ok ? answer.blob() : undefined
    },
    undefined,
    true,
  )

/** The size that stands in a JPEG's header. To ask FFprobe takes as long as to turn the picture into another. */
export async function readJpegSize(path: string) {
  const content = await fetchContent(fileAddress(path), { range: 'bytes=0-65535' })
  return content && findSize(new DataView(await content.arrayBuffer()))
}

/** After its first two bytes a JPEG is a list of segments: a mark of two bytes, and the length of what follows. */
function findSize(jpeg: DataView) {
  for (let at = 2; at + 9 <= jpeg.byteLength && jpeg.getUint8(at) === 0xff; at += 2 + jpeg.getUint16(at + 2)) {
    const mark = jpeg.getUint8(at + 1)
    const isFrame = mark >= 0xc0 && mark <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(mark)
    if (isFrame) return { width: jpeg.getUint16(at + 7), height: jpeg.getUint16(at + 5) }
  }
  return undefined
}

/** Undefined when there is no picture. A PNG tells its size at the beginning, any other is decoded. */
export async function readPictureSize(path: string) {
  const content = await fetchContent(fileAddress(path), { range: 'bytes=0-23' })
  const png = content && new DataView(await content.arrayBuffer())
  if (png && png.byteLength >= 24 && png.getUint32(0) === 0x89504e47)
    return { width: png.getUint32(16), height: png.getUint32(20) }
  const picture = await loadPicture(path)
  const size = picture && { width: picture.width, height: picture.height }
  picture?.close()
  return size
}

/** Whether nothing can be seen of a picture. One that can't be read isn't called empty. */
export async function isEmptyTransparentPNG(path: string) {
  const picture = await loadPicture(path)
  if (!picture) return false
  const { width, height } = picture
  const pen = new OffscreenCanvas(width, height).getContext('2d', { willReadFrequently: true })
  pen?.drawImage(picture, 0, 0)
  picture.close()
  // Colours that nobody sees are gone after drawing.
  return !!pen && new Uint32Array(pen.getImageData(0, 0, width, height).data.buffer).every((pixel) => pixel === 0)
}
