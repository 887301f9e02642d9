// Where the page's paths lead. The page knows no folder of this machine: its paths begin with /kalvion, wherever the data
// lies. So stored paths survive a move, and no word in the data folder's own name is taken for part of a file's.
import { randomUUID } from 'node:crypto'
import { existsSync } from 'node:fs'
import { lstat, mkdir, open, realpath, rename, rm } from 'node:fs/promises'
import { basename, dirname, join, sep } from 'node:path'
import { fileURLToPath } from 'node:url'
import type { Done } from './results.ts'

export type Paths = Awaited<ReturnType<typeof openPaths>>

/** The folders below the data folder that the page may reach. */
const folders = ['files', 'cache', 'album'] as const

/** The helpers of a program that has ended may write for a moment longer. */
const entirely = { recursive: true, force: true, maxRetries: 5 }

export const assetFolder = join(findProject(dirname(fileURLToPath(import.meta.url))), 'assets')

/** The folder of the whole project, seen from the source or from any part of the built host. */
function findProject(folder: string): string {
  return existsSync(join(folder, 'package.json')) || folder === dirname(folder) ? folder : findProject(dirname(folder))
}

export async function openPaths(data: string) {
  const roots = new Map<string, string>()
  for (const name of folders) {
    await mkdir(join(data, name), { recursive: true })
    roots.set(name, await realpath(join(data, name)))
  }
  // What a program left there when it was killed is incomplete.
  await rm(join(data, 'unfinished'), entirely)
  await mkdir(join(data, 'unfinished'))
  const realData = await realpath(data)
  let writes = 0

  /** Folders elsewhere that the page may read. Nobody can guess their names: no event gets at what lies there. */
  const lent = new Map<string, string>()

  const split = (path: string) => /^(?:file:\/\/\/?)?\/kalvion\/([^/]+)(.*)$/s.exec(path)?.slice(1) ?? []

  /** The real path of a file, old or new. Throws when dots or a link lead out of the application's folders. */
  async function resolve(path: string): Promise<string> {
    const [name = '', rest = ''] = split(path)
    const root = name === 'assets' ? assetFolder : (roots.get(name) ?? lent.get(name))
    if (!root || rest.includes('\0')) throw new Error(`no file of the booth: ${path}`)
    const real = await realpathOfNew(join(root, rest))
    if (real !== root && !real.startsWith(root + sep)) throw new Error(`outside of the booth's folders: ${path}`)
    return real
  }

  /** The same for a file that is changed or removed: never a folder above, never an asset or what is only lent. */
  async function resolveTarget(path: string) {
    const real = await resolve(path)
    if (!roots.has(split(path)[0] ?? '') || [...roots.values()].includes(real))
      throw new Error(`can't be changed: ${path}`)
    return real
  }

  /** Gives something a place for incomplete files, and clears it away afterwards. */
  async function withUnfinished(action: (unfinished: string) => Promise<unknown>) {
    const unfinished = join(data, 'unfinished', String(++writes))
    await action(unfinished).finally(() => rm(unfinished, entirely))
  }

  /** For the log: with the page's paths, not this machine's. */
  const reasonOf = (error: unknown) =>
    (error instanceof Error ? error.message : String(error))
      .replaceAll(realData, '/kalvion')
      .replaceAll(data, '/kalvion')

  return {
    data,
    resolve,
    reasonOf,

    /** Does something with files, and answers how it went. */
    async attempt(action: () => Promise<unknown>): Promise<Done> {
      try {
        await action()
        return { ok: true }
      } catch (error) {
        return { ok: false, reason: reasonOf(error) }
      }
    },

    resolveTarget,
    withUnfinished,

    /** Gives a real folder elsewhere a path of the page's, the same each time. */
    lend: (folder: string) => {
      const [name = randomUUID()] = [...lent].find(([, other]) => other === folder) ?? []
      lent.set(name, folder)
      return `/kalvion/${name}`
    },

    /** For programs that work in the folder of files: the real folder under one of the page's roots. */
    folder: (name: string) => (name === 'assets' ? assetFolder : roots.get(name)) ?? '',

    /** Lets something write a file or folder under a temporary name, so that a file that exists is whole. */
    replace: async (path: string, write: (unfinished: string) => Promise<unknown>) => {
      const target = await resolveTarget(path)
      await withUnfinished(async (unfinished) => {
        await write(unfinished)
        // A power cut could leave its name without its content. What lies in the cache needn't outlive one.
        if (!target.startsWith(roots.get('cache') + sep)) await flush(unfinished)
        await mkdir(dirname(target), { recursive: true })
        await rename(unfinished, target)
      })
    },
  }
}

/** Waits until a file, or the list of a folder's files, is on the disk. */
export async function flush(path: string) {
  const handle = await open(path)
  await handle.sync().finally(() => handle.close())
}

async function realpathOfNew(path: string): Promise<string> {
  try {
    return await realpath(path)
  } catch (error) {
    const found = await lstat(path).catch(() => undefined)
    // Somebody has just made it.
    if (found && !found.isSymbolicLink()) return realpath(path)
    // A link to what isn't there could lead anywhere.
    if (found || (error as NodeJS.ErrnoException).code !== 'ENOENT') throw error
    return join(await realpathOfNew(dirname(path)), basename(path))
  }
}
