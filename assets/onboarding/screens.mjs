// Takes the screens that make.mjs draws, from a booth that it builds and starts: node assets/onboarding/screens.mjs
import { mkdirSync } from 'node:fs'
import { argv, chdir, exit } from 'node:process'
import { fileURLToPath } from 'node:url'
import { createServer } from 'vite'

chdir(fileURLToPath(new URL('../..', import.meta.url)))
const folder = 'node_modules/.cache/screens'
mkdirSync(folder, { recursive: true })
// Not `runnerImport`: the local services still load scripts of packs when a booth asks for them.
const vite = await createServer({ configFile: false, server: { middlewareMode: true, ws: false }, appType: 'custom' })
const { default: takeScreens } = await vite.ssrLoadModule('/assets/onboarding/screens.ts')
await takeScreens(folder, argv[2])
exit(0)
