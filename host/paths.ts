// Where the page's paths lead. The page knows no folder of this machine: its paths begin with /kalvion, wherever the data
// lies. So stored paths survive a move, and no word in the data folder's own name is taken for part of a file's.
import { existsSync } from 'node:fs'
import { mkdir, realpath, rename, rm } from 'node:fs/promises'
import { basename, dirname, join, sep } from 'node:path'
import { fileURLToPath } from 'node:url'

export type Paths = Awaited<ReturnType<typeof openPaths>>

/** The folders below the data folder that the page may reach. */
const folders = ['files', 'cache', 'album'] as const

/** The repository's folder, seen from the source or from the built host. */
const assetFolder = ['../assets', '../../assets']
  .map((path) => fileURLToPath(new URL(path, import.meta.url)))
  .find((path) => existsSync(path))

export async function openPaths(data: string) {
  const roots = new Map<string, string>()
  for (const name of folders) {
    await mkdir(join(data, name), { recursive: true })
    roots.set(name, await realpath(join(data, name)))
  }
  // What a program left there when it was killed is incomplete.
  await rm(join(data, 'unfinished'), { recursive: true, force: true })
  await mkdir(join(data, 'unfinished'))
  let writes = 0

  /** The real path of a file, old or new. Throws when dots or a link lead out of the application's folders. */
  async function resolve(path: string): Promise<string> {
    const [, name = '', rest = ''] = /^(?:file:\/\/)?\/kalvion\/([^/]+)(.*)$/s.exec(path) ?? []
    const root = name === 'assets' ? assetFolder : roots.get(name)
    if (!root || rest.includes('\0')) throw new Error(`no file of the booth: ${path}`)
    const real = await realpathOfNew(join(root, rest))
    if (real !== root && !real.startsWith(root + sep)) throw new Error(`outside of the booth's folders: ${path}`)
    return real
  }

  return {
    data,
    resolve,

    /** The same for a file that is changed or removed: never a folder above, never an asset. */
    async resolveTarget(path: string) {
      const real = await resolve(path)
      if (/^(file:\/\/)?\/kalvion\/assets/.test(path) || [...roots.values()].includes(real))
        throw new Error(`can't be changed: ${path}`)
      return real
    },

    /** Lets something write a file under a temporary name, so that a file that exists is whole. */
    async replace(path: string, write: (unfinished: string) => Promise<unknown>) {
      const target = await this.resolveTarget(path)
      const unfinished = join(data, 'unfinished', `${++writes}`)
      try {
        await write(unfinished)
        await mkdir(dirname(target), { recursive: true })
        await rename(unfinished, target)
      } catch (error) {
        await rm(unfinished, { force: true, recursive: true })
        throw error
      }
    },
  }
}

async function realpathOfNew(path: string): Promise<string> {
  try {
    return await realpath(path)
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'ENOENT') throw error
    return join(await realpathOfNew(dirname(path)), basename(path))
  }
}
