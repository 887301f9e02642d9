// What each kind of request must hold, and what is painted for it.
import { scenes, styles } from './catalogue.ts'
import type { Size, Wish } from './paint.ts'

/** What a request holds, whether it came as a form or as JSON. */
export type Fields = { texts: Record<string, string>; files: Record<string, Uint8Array>; names: Record<string, string> }

type Kind = {
  texts?: string[]
  files?: string[]
  /** Undefined when it asks for something that there isn't. */
  wish: (fields: Fields) => Wish | undefined
}

export const kinds: Record<string, Kind> = {
  '/image': { texts: ['prompt'], wish: ({ texts }) => ({ world: texts.prompt }) },
  '/image2': {
    texts: ['prompt'],
    files: ['image'],
    wish: ({ texts, files }) => ({ photo: files.image, world: texts.prompt }),
  },
  '/img2img': {
    texts: ['prompt'],
    files: ['image'],
    wish: ({ texts, files }) => ({ photo: files.image, world: texts.prompt }),
  },
  '/image-fx': {
    texts: ['prompt'],
    files: ['image'],
    wish: ({ texts, files }) => ({ photo: files.image, look: texts.style === 'marble' ? 'marble' : 'comic' }),
  },
  '/txt2img': {
    texts: ['prompt_id'],
    files: ['image'],
    wish({ texts, files }) {
      const scene = scenes.find(({ id }) => String(id) === texts.prompt_id)
      return scene && { ...scene.wish, photo: files.image }
    },
  },
  '/faceswap': {
    files: ['target_image', 'faces'],
    wish({ files, names }) {
      const scene = scenes.find(({ id }) => names.target_image?.startsWith(`scene-${id}-`))
      return { ...(scene?.wish ?? { target: files.target_image }), photo: files.faces }
    },
  },
  '/relight2': {
    files: ['foreground_image', 'background_image'],
    wish: ({ files }) => ({ photo: files.foreground_image, target: files.background_image }),
  },
  '/workflow': {
    texts: ['filter_id'],
    files: ['image1'],
    wish({ texts, files }) {
      const style = styles.find(({ id }) => String(id) === texts.filter_id)
      if (!style) return undefined
      const { title, box_color: color = '', prompt } = texts
      return {
        ...style.wish,
        photo: files.image1,
        ...(style.wish.box && title !== undefined && { box: { title, color } }),
        ...(files.image2 ? { target: files.image2 } : prompt !== undefined && { world: prompt }),
      }
    },
  },
}

export async function readFields(request: Request): Promise<Fields> {
  const isJson = request.headers.get('content-type')?.includes('json')
  const entries: [string, unknown][] = isJson
    ? Object.entries((await request.json().catch(() => null)) ?? {})
    : [...(await request.formData().catch(() => new FormData()))]
  const files = entries.flatMap(([name, value]) => (value instanceof File ? [{ name, file: value }] : []))
  return {
    texts: Object.fromEntries(
      entries.flatMap(([name, value]) => (value instanceof File ? [] : [[name, String(value)]])),
    ),
    files: Object.fromEntries(
      await Promise.all(files.map(async ({ name, file }) => [name, new Uint8Array(await file.arrayBuffer())])),
    ),
    names: Object.fromEntries(files.map(({ name, file }) => [name, file.name])),
  }
}

export const formats: Record<string, Size> = {
  portrait: { width: 800, height: 1024 },
  landscape: { width: 1024, height: 800 },
}

export function readSize({ texts }: Fields): Size {
  const { width, height } = formats[texts.format ?? ''] ?? (formats.portrait as Size)
  const read = (text: string | undefined, usual: number) =>
    Math.min(Math.max(Math.round(Number(text)), 16), 2048) || usual
  return { width: read(texts.width, width), height: read(texts.height, height) }
}
