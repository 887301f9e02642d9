// What the requests for a picture hold, and what each gets.
import { formats, nameScene, scenes, styles } from './catalogue.ts'
import { cutOut, isEmpty } from './painter/cutOut.ts'
import { type LookName, looks } from './painter/looks.ts'
import { paint, type Size, type Wish } from './painter/paint.ts'

type Texts = Record<'prompt' | 'prompt_id' | 'filter_id', string> &
  Partial<Record<'format' | 'width' | 'height' | 'style' | 'title' | 'box_color' | 'seed', string>>
type Files = Record<
  'image' | 'faces' | 'target_image' | 'foreground_image' | 'background_image' | 'image1',
  Uint8Array
> &
  Partial<Record<'image2' | 'image3' | 'image4' | 'image5' | 'mask_image', Uint8Array>>

type Sent = {
  texts: Texts
  files: Files
  /** What the files are called. */
  names: Partial<Record<keyof Files, string>>
}

type Kind = {
  /** What it can't do without. */
  texts?: (keyof Texts)[]
  files?: (keyof Files)[]
  /** Answers nothing at once when there is no such scene or style, and later when a file is no picture. */
  make: (sent: Sent, size: Size) => Promise<Uint8Array | undefined> | undefined
}

/** By their paths. */
export const kinds: Record<string, Kind> = {
  '/image': { texts: ['prompt'], make: ({ texts }, size) => paint({ world: texts.prompt }, size) },
  '/image2': {
    texts: ['prompt'],
    files: ['image'],
    make: ({ texts, files }, size) => paint({ world: texts.prompt }, size, files.image),
  },
  '/img2img': {
    texts: ['prompt'],
    files: ['image'],
    make: async ({ texts, files }, size) =>
      paint({ world: texts.prompt }, size, (await isEmpty(files.image)) ? undefined : files.image),
  },
  '/image-fx': {
    texts: ['prompt'],
    files: ['image'],
    make: ({ texts, files }, size) => paint({ look: texts.style === 'marble' ? 'marble' : 'comic' }, size, files.image),
  },
  '/txt2img': {
    texts: ['prompt_id'],
    files: ['image'],
    make({ texts, files }, size) {
      const scene = scenes.find(({ id }) => String(id) === texts.prompt_id)
      return scene && paint({ scene: scene.scene }, size, files.image)
    },
  },
  '/faceswap': {
    files: ['target_image', 'faces'],
    make({ files, names }, size) {
      // There already is a face in the catalogue's own picture.
      const scene = scenes.find(({ id }) =>
        Object.keys(formats).some((format) => names.target_image === nameScene(id, format)),
      )
      return paint(scene ? { scene: scene.scene } : { target: files.target_image }, size, files.faces)
    },
  },
  '/relight2': {
    files: ['foreground_image', 'background_image'],
    make: ({ files }, size) => paint({ background: files.background_image }, size, files.foreground_image),
  },
  '/rembg': { files: ['image'], make: ({ files }) => cutOut(files.image) },
  '/workflow': {
    texts: ['filter_id'],
    files: ['image1'],
    make({ texts, files }, size) {
      const style = styles.find(({ id }) => String(id) === texts.filter_id)
      return style && paint(readWish({ texts, files }, style), size, files.image1)
    },
  },
}

/** Guests write on a toy box, and an event brings what its own styles need. */
function readWish({ texts, files }: Pick<Sent, 'texts' | 'files'>, { name, wish }: (typeof styles)[number]): Wish {
  const { title, box_color: color = '', prompt = '', seed = '' } = texts
  const { image2, image3, image4, image5, mask_image: mask } = files
  if ('box' in wish && title !== undefined) return { box: { title, color } }
  if (name === 'filter') {
    const look = lookNames.find((look) => prompt.toLowerCase().includes(look))
    return look ? { look } : { world: `${prompt} ${seed}` }
  }
  if (!image2) return wish
  switch (name) {
    case 'clothes':
      return { clothes: image2 }
    case 'background':
      return { background: image2, mask }
    case 'composition':
      return { company: [image2, image3, image4, image5].filter((picture) => picture !== undefined) }
    default:
      return wish
  }
}

const lookNames = Object.keys(looks) as LookName[]

/** Reads a request, or says what it lacks. */
export async function readRequest(path: string, request: Request) {
  const { texts = [], files = [] } = kinds[path] ?? {}
  const isJson = request.headers.get('content-type')?.includes('json')
  const body = await (isJson ? request.json() : request.formData()).catch(() => undefined)
  const fields = [...(body instanceof FormData ? body : Object.entries(Object(body)))] as [string, unknown][]
  const sent: Record<'texts' | 'names', Record<string, string>> & { files: Record<string, Uint8Array> } = {
    texts: {},
    files: {},
    names: {},
  }
  for (const [name, value] of fields) {
    if (value instanceof File) {
      sent.files[name] = new Uint8Array(await value.arrayBuffer())
      sent.names[name] = value.name
    } else sent.texts[name] = String(value)
  }
  const missing = texts.find((name) => !(name in sent.texts)) ?? files.find((name) => !(name in sent.files))
  return missing ? { fault: `The field "${missing}" is missing.` } : { sent: sent as Sent, size: readSize(sent.texts) }
}

function readSize({ width, height, format }: Partial<Texts>): Size {
  const usual = format === 'landscape' ? formats.landscape : formats.portrait
  const read = (text: string | undefined, usual: number) =>
    Math.min(Math.max(Math.round(Number(text)) || usual, 16), 4096)
  return { width: read(width, usual.width), height: read(height, usual.height) }
}
