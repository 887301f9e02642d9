// npm start: sets up what is missing, builds what has changed, and becomes the parent of all the booth's programs.
//   npm start -- --guests    shows drawn guests in place of a camera
import { argv, chdir, env, exit } from 'node:process'
import { fileURLToPath } from 'node:url'
import { build } from './build.mjs'
import { setUp } from './setup.mjs'

chdir(fileURLToPath(new URL('..', import.meta.url)))
setUp()
if (!(await build())) exit(1)
if (argv.includes('--guests')) {
  const { guestCamera } = await import('./camera.mjs')
  env.CHROMIUM_FLAGS = [env.CHROMIUM_FLAGS, ...(await guestCamera())].filter(Boolean).join(' ')
}
await import('../dist/host/start.js')
