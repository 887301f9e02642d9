import { mkdtempSync, rmSync } from 'node:fs'
import { readdir } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Plugin } from 'vite'
import { newCloud } from '../test/newCloud.ts'
import { type Booth, openBooth } from './server.ts'
import { readSettings } from './settings.ts'

/**
 * Puts real hosts into Vite's own server, so that page, files and socket share one origin. The page in development has
 * the one at the root; each test file has its own below /booth/<name>, with an empty data folder. None of them has the
 * checks of the product's server.
 */
export function booths(): Plugin {
  return {
    name: 'booths',
    apply: 'serve',
    configureServer({ httpServer, middlewares }) {
      if (!httpServer) return
      const folder = mkdtempSync(join(tmpdir(), 'booths-'))
      process.once('exit', () => rmSync(folder, { recursive: true, force: true }))
      const opened = new Map<string, Promise<Booth>>()

      async function open(name: string) {
        // In tests, each booth has its own local services.
        const cloud = process.env.CLOUDS ? await newCloud() : process.env.CLOUD
        const settings = readSettings({ ...process.env, CLOUD: cloud })
        const data = join(folder, name)
        return openBooth({
          data,
          secret: 'test',
          settings,
          ...(process.env.CLOUDS && { findDrives: drivesOf(data), home: join(data, 'files/home') }),
        })
      }

      async function find(url = '') {
        const [, name = 'development', address] =
          /^(?:\/booth\/([^/]+))?(\/(?:socket$|facts$|remote\?|kalvion\/).*)/.exec(url) ?? []
        if (address === undefined) return undefined
        const booth = opened.get(name) ?? open(name)
        opened.set(name, booth)
        return { booth: await booth, address }
      }

      httpServer.on('upgrade', async (request, socket, head) => {
        const found = await find(request.url)
        found?.booth.connect(request, socket, head)
      })
      middlewares.use(async (request, response, next) => {
        const found = await find(request.url)
        if (!found?.booth.answer(request, response, found.address)) next()
      })
    },
  }
}

/** What a test puts into the folder of drives is plugged in. */
const drivesOf = (data: string) => async () => {
  const folder = join(data, 'files/drives')
  const names = await readdir(folder).catch(() => [])
  return names.map((name) => join(folder, name))
}
