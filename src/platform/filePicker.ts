// The system's window for choosing files.
import { debugLog } from '../core/debugLog.ts'
import { externalCache, put } from './files.ts'

export type PickedFile = {
  /** A copy in the cache: whoever wants to keep the file copies it from there. */
  uri: string
  /** As the file is called where it was picked. */
  name: string
  type: string
  size: number
}

type Options = {
  /** Media types such as "image/*" or "application/json"; any file without them. */
  types?: readonly string[]
  several?: boolean
}

/** Lets the operator choose a file, or several. Answers none when they changed their mind, or when a file can't be read. */
export async function pickFiles({ types = [], several = false }: Options = {}): Promise<PickedFile[]> {
  const chosen = await ask(types.join(), several)
  const picked = await Promise.all(chosen.map(keep))
  return picked.filter((file) => file !== undefined)
}

function ask(accept: string, multiple: boolean) {
  const input = Object.assign(document.createElement('input'), { type: 'file', accept, multiple, hidden: true })
  document.body.append(input)
  return new Promise<File[]>((resolve) => {
    input.onchange = () => resolve([...(input.files ?? [])])
    input.oncancel = () => resolve([])
    input.click()
  }).finally(() => input.remove())
}

/** The page may read a picked file only while it stays open: the host needs one of its own. */
async function keep(file: File): Promise<PickedFile | undefined> {
  const extension = /\.\w+$/.exec(file.name)?.[0] ?? ''
  const uri = `${externalCache}/picked/${crypto.randomUUID()}${extension}`
  const done = await put(uri, file)
  if (done.ok) return { uri, name: file.name, type: file.type, size: file.size }
  debugLog(`Picked file can't be read: ${done.reason}`)
  return undefined
}
