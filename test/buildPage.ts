import { join } from 'node:path'
import { build } from 'vite'

/** Builds the page in a folder beside this file, and answers the folder that `openBooth` shows it from. */
export async function buildPage(name: string) {
  const outDir = join(process.cwd(), 'node_modules/.cache', name)
  await build({ configFile: false, logLevel: 'error', root: `test/${name}`, build: { outDir, emptyOutDir: true } })
  return outDir
}
